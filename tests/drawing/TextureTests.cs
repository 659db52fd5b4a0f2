/*
 * Checks textures as data, as resources of a device and as the source of sprite meshes. The device
 * test goes through a Stage and compares the numbers it draws, while the mesh test calls
 * SpriteShapes directly and needs no scene. Meshes hold four vertices for each quad, with the
 * corner opposite the first at offset 2, which explains the indexes used.
 */
namespace Cloverfold.Tests;

public class TextureTests
{
    [PlayTest]
    public void Pictures_survive_the_way_through_a_file()
    {
        var texture = Texture.Create(2, 2, TextureLayout.RGB24);
        texture.LoadRaw([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]);
        // RGB24 takes three bytes for a pixel, so pixel 2 begins at byte 6 and reads 7, 8, 9.
        Assert.Equal(new Color32(7, 8, 9), texture.GetPixels()[2]);
        var other = Texture.Create(2, 2);
        Assert.True(other.Decode(texture.EncodePng()));
        Assert.Equal(texture.GetPixels(), other.GetPixels());
        // Unreadable file data is reported by the result, while raw data of the wrong length, 1
        // byte instead of 12, throws.
        Assert.False(other.Decode([1, 2, 3]));
        Assert.Throws<ArgumentException>(() => texture.LoadRaw([1]));
    }

    [PlayTest]
    public void Too_large_or_lost_textures_harm_nothing()
    {
        var stage = new Stage();
        var errors = new List<string>();
        EngineLog.Written += (text, _, level) =>
        {
            if (level == LogLevel.Error)
                errors.Add(text);
        };
        stage.Device.MaxTextureSize = 16;
        // One pixel wider than the limit of 16.
        stage.Add(1).Sprite = Sprite.Create(Texture.Create(17, 2), new Rect(0, 0, 17, 2), default);
        stage.Add(2);
        for (int frame = 0; frame < 3; frame++, Drawing.Touch())
            Assert.Equal([2], stage.Draw());
        // The failure is reported once, not again in each of the three frames.
        Assert.Single(errors);

        // So does a window of one pixel.
        GameLoop.Resize(1, 1);
        Assert.Equal([2], stage.Draw());
        GameLoop.Resize(1280, 720);

        // The device has lost its resources, so everything is uploaded again.
        stage.Device.Generation++;
        int known = stage.Device.TextureCount;
        Assert.Equal([2], stage.Draw());
        // Only the texture of sprite 2 is made anew; the one that is too wide adds nothing to the
        // count.
        Assert.Equal(known + 1, stage.Device.TextureCount);

        var picture = stage.Add(3);
        var own = picture.Sprite = Sprite.Create(Texture.Create(4, 4), new Rect(0, 0, 4, 4), default, 4);
        Assert.Equal([2, 3], stage.Draw());
        EngineObject.DestroyNow(own.Texture);
        Assert.Equal([2], stage.Draw());
    }

    [Fact]
    public void Borders_keep_their_size()
    {
        var sprite = Sprite.Create(Texture.Create(30, 30), new Rect(0, 0, 30, 30), default, 100, new Vector4(10, 5, 10, 5));
        var mesh = new VertexBuffer();
        SpriteShapes.Sliced(mesh, sprite, new Rect(0, 0, 100, 50), new Color32(1, 2, 3), 1);
        // Three by three cells with four vertices each. Vertex 2 is the inner corner of the first
        // cell, and vertex 34 = 8 * 4 + 2 is the outer corner of the last.
        Assert.Equal(36, mesh.Count);
        Assert.Equal((new Vector3(10, 5, 0), new Vector2(10, 5) / 30), (mesh.Get(2).Position, mesh.Get(2).UV));
        Assert.Equal(new Vector3(100, 50, 0), mesh.Get(34).Position);

        // Too small for its borders, it shrinks them.
        mesh.Clear();
        SpriteShapes.Sliced(mesh, sprite, new Rect(0, 0, 10, 50), new Color32(1, 2, 3), 1);
        // Borders of 10 + 10 do not fit into a width of 10, so each becomes 5 and the middle
        // column disappears: 2 columns * 3 rows * 4 vertices = 24.
        Assert.Equal((24, 5f), (mesh.Count, mesh.Get(2).Position.X));

        // Two and a half tiles across, the last one cut in the picture, too.
        sprite = Sprite.Create(sprite.Texture, new Rect(0, 0, 30, 30), default);
        mesh.Clear();
        SpriteShapes.Tiled(mesh, sprite, new Rect(0, 0, 75, 30), new Color32(1, 2, 3), 1);
        // 75 / 30 = 2.5 makes three quads. Vertex 10 is the far corner of the third, which ends at
        // x 75 and halfway through the picture.
        Assert.Equal((12, 75f, 0.5f), (mesh.Count, mesh.Get(10).Position.X, mesh.Get(10).UV.X));
    }
}
