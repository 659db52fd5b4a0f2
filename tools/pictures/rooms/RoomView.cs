namespace Cloverfold.Pictures;

/// <summary>Puts the finished pictures of a room together as the game does.</summary>
sealed class RoomView
{
    readonly string folder;
    readonly DataNode layers;
    readonly AtlasSettings atlas;
    readonly int width;

    public RoomView(string content, string room)
    {
        var interior = new PartText(Texts.Read(content, RoomWorkshop.TextOf(room)));
        (folder, layers, width) = (Path.Combine(content, "rooms", room), interior.Find("layers")!, (int)interior.Number("width", 0));
        atlas = AtlasSettings.Read(room + AtlasSettings.Ending, new ContentFiles(folder, null));
    }

    /// <summary>Saves several mixes below each other.</summary>
    public void Save(string file, string[] mixes)
    {
        using var sheet = LayerPicture.NewBitmap(width, RoomCamera.Height * mixes.Length);
        using var canvas = new SKCanvas(sheet);
        canvas.Translate(width / 2f, RoomCamera.Height / 2f);
        foreach (var mix in mixes)
        {
            Draw(canvas, mix);
            canvas.Translate(0, RoomCamera.Height);
        }
        using var target = File.Create(file);
        sheet.Encode(target, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>Draws the room around the origin. A mix has the number of a look for each layer, 0 for worn, and is repeated if it is too short.</summary>
    public void Draw(SKCanvas canvas, string mix)
    {
        DrawPicture(canvas, "shell");
        int index = 0;
        foreach (var layer in layers.Entries)
        {
            int wanted = mix[index++ % mix.Length] - '0', number = 0;
            foreach (var look in layer.Value.Find("looks")!.Entries)
                if (number++ == wanted)
                    DrawPicture(canvas, $"{layer.Key}-{look.Key}");
        }
    }

    void DrawPicture(SKCanvas canvas, string name)
    {
        using var image = SKImage.FromEncodedData(Path.Combine(folder, name + ".webp"));
        var sprite = atlas.Describe(name, new Int2(image.Width, image.Height));
        float unit = sprite.PixelsPerUnit;
        canvas.DrawImage(image, SKRect.Create(-sprite.Pivot.X / unit, (sprite.Pivot.Y - image.Height) / unit, image.Width / unit, image.Height / unit), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
