namespace Vantor.Engine;

/// <summary>Loads a picture file as a texture of its own, which may repeat.</summary>
sealed class TextureLoader : IAssetLoader
{
    public EngineObject? Load(AssetFile file)
    {
        var texture = Read(file, 1);
        file.ApplySettings(texture);
        return texture;
    }

    public static Texture Read(AssetFile file, float scale)
    {
        // Drawing an SVG takes long, so the atlas is used if the build drew the picture there at the same scale.
        var folders = PictureFolders.Current;
        if (folders.OpenCurrent(file.Path) is { } packed && packed.Find(file.Path) is { } entry
            && folders.GroupOf(file.Path).Read(folders.Files).ScaleOf(file.Name) == scale)
            return Make(file.Name, entry.Info.Size, () => packed.ReadWhole(entry));

        // The file is read once to get its size, and again only if the texture must be uploaded a second time.
        Picture? first = Picture.Read(file.FullPath, scale);
        return Make(file.Name, new Int2(first.Width, first.Height), () =>
        {
            var picture = first ?? Picture.Read(file.FullPath, scale);
            first = null;
            return picture;
        });
    }

    /// <summary>When there is a device to draw with, another thread reads the pixels meanwhile.</summary>
    public static Texture Make(string name, Int2 size, Func<Picture> read)
    {
        int levels = size.X % SpritePage.Grid == 0 && size.Y % SpritePage.Grid == 0 ? SpritePage.Levels : 1;
        var ahead = Drawing.Device != null ? Task.Run(ReadWithLevels) : null;
        return new ContentTexture(size.X, size.Y, levels, TakePixels) { ObjectName = name };

        byte[] TakePixels()
        {
            var pixels = ahead != null ? ahead.GetAwaiter().GetResult() : ReadWithLevels();
            ahead = null;
            return pixels;
        }

        byte[] ReadWithLevels()
        {
            var pixels = read().Pixels;
            Array.Resize(ref pixels, PictureMath.SizeWithLevels(size.X, size.Y, levels));
            PictureMath.FillLevels(pixels, size.X, size.Y, levels);
            return pixels;
        }
    }
}
