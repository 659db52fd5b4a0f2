/*
 * Builds atlases from a folder of pictures and texts and reads them back, through AssetStore or
 * straight from the atlas file. A test writes its source files, runs PictureCompiler.Compile and
 * opens the store again before it loads sprites, so that the store meets the files as they now
 * are. The expected numbers follow from the settings in the .atlas text beside the pictures. Other
 * tests cover pictures that depend on shared texts: they must be rebuilt or reported when a part
 * they use changes.
 */
namespace Cloverfold.Tests;

public class PictureFolderTests
{
    static string folder => Path.Combine(AppFiles.DataFolder, "content");

    /// <summary>A square whose visible part leaves margins.</summary>
    static void Write(string path, int size, int margin)
    {
        // Pixels in the margin keep the default value, which is transparent. A size of 100 with a
        // margin of 10 leaves 80 visible pixels each way.
        var colors = new Color32[size * size];
        for (int y = margin; y < size - margin; y++)
            for (int x = margin; x < size - margin; x++)
                colors[y * size + x] = new Color32(200, 100, 50);
        var texture = Texture.Create(size, size);
        texture.SetPixels(colors);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
        File.WriteAllBytes(Path.Combine(folder, path), texture.EncodePng());
    }

    [PlayTest]
    public void Pictures_become_sprites_of_an_atlas()
    {
        var problems = new List<string>();
        DataProblems.Found += problem => problems.Add(problem.ToString());
        Write("map/barn.png", 100, 10);
        Write("map/trees/oak.png", 40, 0);
        File.WriteAllText(Path.Combine(folder, "map/broken.png"), "no picture");
        // The oak has no entry and lies in a subfolder, yet it joins this atlas. The entry "bran"
        // matches no picture, and the problem it causes has to suggest "barn".
        File.WriteAllText(Path.Combine(folder, "map/valley.atlas"), """
            PixelsPerUnit: 50
            Scale: 0.5
            Sprites:
              barn: { Pivot: 0.5 0.2, Border: 20 10 20 10 }
              bran: { Pivot: 0 0 }
            """);
        PictureCompiler.Compile(folder);
        // The unreadable picture and the unmatched entry are reported, and the rest of the folder
        // is still compiled.
        Assert.Equal(2, problems.Count);
        Assert.Contains(problems, problem => problem.Contains("map/broken.png"));
        Assert.Contains(problems, problem => problem.Contains("'bran'") && problem.Contains("barn"));

        AssetStore.Open(folder);
        var stage = new Stage();
        var barn = AssetStore.Load<Sprite>("map/barn");
        stage.Add(1).Sprite = barn;
        stage.Add(2).Sprite = AssetStore.Load<Sprite>("map/trees/oak");
        Assert.Equal([1, 2], stage.Draw());
        Assert.Single(stage.Device.Batches);
        // The scale of 0.5 applies to everything: 100 pixels become 50, 50 pixels per unit become
        // 25 and the border is halved. The pivot is a share of the scaled size, so 0.5 and 0.2 of
        // 50 give 25 and 10.
        Assert.Equal((50f, 25f, new Vector2(25, 10), new Vector4(10, 5, 10, 5)), (barn.Rect.Width, barn.PixelsPerUnit, barn.Pivot, barn.Border));
        // The atlas stores just the visible part: 80 pixels become 40, and the margin of 10
        // becomes an offset of 5.
        Assert.Equal((40f, new Vector2(5, 5)), (barn.TextureRect.Width, barn.TextureRectOffset));

        // The file was redrawn after the build, so it wins over the atlas.
        Write("map/barn.png", 60, 0);
        AssetStore.Open(folder);
        // The width is 60 times 0.5, so the settings in the text also hold for a picture loaded
        // from its own file.
        Assert.Equal((30f, false), (AssetStore.Load<Sprite>("map/barn").Rect.Width, AssetStore.Load<Sprite>("map/barn").IsPacked));
        PictureCompiler.Compile(folder);
        AssetStore.Open(folder);
        Assert.Equal((30f, true), (AssetStore.Load<Sprite>("map/barn").Rect.Width, AssetStore.Load<Sprite>("map/barn").IsPacked));
    }

    [PlayTest]
    public void A_repeating_picture_goes_on_around_its_edges_and_keeps_its_size()
    {
        var texture = Texture.Create(16, 16);
        var colors = new Color32[256];
        // Red holds the column and green the row, so each stored pixel tells where it came from.
        for (int i = 0; i < colors.Length; i++)
            colors[i] = new Color32((byte)(i % 16), (byte)(i / 16), 0);
        texture.SetPixels(colors);
        Directory.CreateDirectory(Path.Combine(folder, "walls"));
        File.WriteAllBytes(Path.Combine(folder, "walls/oak.png"), texture.EncodePng());
        File.WriteAllText(Path.Combine(folder, "walls/walls.atlas"), "Sprites: { oak: { Repeats: true } }");
        PictureCompiler.Compile(folder);
        var files = new PictureFolders(new ContentFiles(folder, null));
        var atlas = AtlasFile.Open(files.FileOf(files.GroupOf("walls/oak.png")));
        var stored = atlas.ReadPart(atlas.Entries[0]);
        // The stored part has an edge of four pixels copied from the opposite side. Column 3
        // therefore holds column 15 of the picture, and row 3 holds its row 15.
        Assert.Equal((15, 15), (stored.Pixels[3 * 4], stored.Pixels[3 * 4 * stored.Width + 1]));
        // Column 20 is 4 + 16, the first one past the right edge, where the picture starts again
        // with column 0.
        Assert.Equal(0, stored.Pixels[20 * 4]);
        // ReadWhole leaves the copied edge out: pixel 17 of a picture 16 wide is column 1 of row
        // 1.
        Assert.Equal([1, 1, 0, 255], atlas.ReadWhole(atlas.Entries[0]).Pixels[(17 * 4)..(18 * 4)]);

        AssetStore.Open(folder);
        var oak = AssetStore.Load<Sprite>("walls/oak");
        new Stage().Add(1).Sprite = oak;
        Assert.Equal((new Vector2(16, 16), Vector2.Zero, 4), (oak.TextureRect.Size, oak.TextureRectOffset, oak.Vertices.Length));
    }

    [PlayTest]
    public void Svg_pictures_share_shapes()
    {
        Directory.CreateDirectory(Path.Combine(folder, "items"));
        // The shape "fruit" is not defined here. It comes from shapes.defs, which AtlasWith
        // writes.
        File.WriteAllText(Path.Combine(folder, "items/apple.svg"), """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><use href="#fruit"/></svg>""");
        var red = AtlasWith("FF0000");
        Assert.Equal(255, RedIn(red));
        // A change of the shared shapes also rebuilds pictures whose own files are unchanged.
        Assert.Equal(0, RedIn(AtlasWith("00FF00")));
        // A game that runs meanwhile goes on with the atlas that it has opened.
        Assert.Equal(255, RedIn(red));

        int RedIn(AtlasFile atlas) => atlas.ReadPart(atlas.Entries[0]).Pixels[0];

        AtlasFile AtlasWith(string color)
        {
            File.WriteAllText(Path.Combine(folder, "shapes.defs"),
                $"""<linearGradient id="skin"><stop stop-color="#{color}"/></linearGradient><rect id="fruit" width="8" height="8" fill="url(#skin)"/>""");
            // Set after writing, which would change the time again. 'F' is 70 and '0' is 48, so
            // the second version gets an earlier time than the first: a rebuild must react to a
            // difference, not just to a newer file.
            File.SetLastWriteTimeUtc(Path.Combine(folder, "shapes.defs"), DateTime.UnixEpoch.AddDays(color[0]));
            PictureCompiler.Compile(folder);
            var files = new PictureFolders(new ContentFiles(folder, null));
            return AtlasFile.Open(files.FileOf(files.GroupOf("items/apple.svg")));
        }
    }

    [PlayTest]
    public void Pictures_older_than_their_text_are_found()
    {
        Directory.CreateDirectory(Path.Combine(folder, "map"));
        Set("map/barn.solid", "use: door\n");
        Set("map/walls.kit", "parts:\n  door:\n    - red\n  window:\n    - white\n");
        // The origin is taken from the texts as they are now, so both must be written before it.
        // It names just the door as a used part of the kit.
        Set("map/map.drawn", PictureOrigin.Of("map/barn.solid", ["map/walls.kit#door"], ["barn"], folder) + "\n");
        Assert.Empty(Check());
        // Neither other line endings nor changes to unused parts make the picture out of date.
        Set("map/barn.solid", "use: door\r\n");
        Set("map/walls.kit", "parts:\n  door:\n    - red\n  window:\n    - blue\n");
        Assert.Empty(Check());
        Set("map/walls.kit", "parts:\n  door:\n    - green\n  window:\n    - blue\n");
        // The door is a recorded part, so changing it is reported, once and under the picture's
        // own text.
        Assert.Contains("map/barn.solid", Assert.Single(Check()).ToString());

        void Set(string path, string text) => File.WriteAllText(Path.Combine(folder, path), text);
        List<DataProblem> Check()
        {
            AssetStore.Open(folder);
            return ContentChecks.Run();
        }
    }

    [PlayTest]
    public void Strips_have_frames()
    {
        // Two squares of 20, the first 4 pixels from the left edge: the strip keeps what lies between their outer edges.
        var colors = new Color32[80 * 40];
        for (int y = 0; y < 20; y++)
            for (int x = 0; x < 20; x++)
                colors[y * 80 + 4 + x] = colors[y * 80 + 50 + x] = new Color32(200, 100, 50);
        var texture = Texture.Create(80, 40);
        texture.SetPixels(colors);
        Directory.CreateDirectory(Path.Combine(folder, "figures"));
        File.WriteAllBytes(Path.Combine(folder, "figures/hop.png"), texture.EncodePng());
        File.WriteAllText(Path.Combine(folder, "figures/figures.atlas"), "Sprites: { hop: { Frames: 2, Pivot: 0.5 0, PixelsPerUnit: 10 } }");
        // Loads the strip first from its own file, then from the atlas, since the two give
        // different outlines.
        foreach (bool isPacked in (bool[])[false, true])
        {
            if (isPacked)
                PictureCompiler.Compile(folder);
            AssetStore.Open(folder);
            var frames = AssetStore.Load<Sprite>("figures/hop").Frames;
            Assert.Equal((2, isPacked), (frames.Count, frames[0].IsPacked));
            // Each square lies where it is in its own half, around that half's pivot.
            Assert.Equal(isPacked ? new Vector2(-1.6f, 0) : new Vector2(-2, 0), frames[0].Vertices[0]);
            Assert.Equal(isPacked ? new Vector2(1, 2) : new Vector2(2, 4), frames[1].Vertices[2]);
        }

        // The player shows them one after another.
        var painter = new SceneObject("Hen", typeof(SpritePainter), typeof(FramePlayer)).Get<SpritePainter>();
        var player = painter.SceneObject.Get<FramePlayer>();
        (player.Movement, player.Speed) = (AssetStore.Load<Sprite>("figures/hop"), 10);
        var seen = new List<Sprite>();
        // At 10 frames per second each picture lasts 0.1 seconds. Starting half a picture later
        // keeps the samples away from the moments of change.
        Play.Wait(0.05f);
        for (int i = 0; i < 4; i++)
        {
            Play.Wait(0.1f);
            seen.Add(painter.Sprite);
        }
        Assert.Equal(2, new HashSet<Sprite>(seen).Count);
        Assert.Equal(seen[0], seen[2]);

        // A figure that appears after the frame's updates is drawn in that frame.
        painter.SceneObject.SetActive(false);
        // Emptied so that the check can succeed just through the activation. No frame is played in
        // between.
        painter.Sprite = null;
        painter.SceneObject.SetActive(true);
        Assert.NotNull(painter.Sprite);
    }
}
