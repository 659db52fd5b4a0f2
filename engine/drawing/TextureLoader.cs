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
        // Read once for its size; again only if the device must take it a second time.
        Picture? first = ReadPicture(file, scale);
        int levels = first.Width % 4 == 0 && first.Height % 4 == 0 ? SpritePage.Levels : 1;
        return new ContentTexture(first.Width, first.Height, levels, () =>
        {
            var picture = first ?? ReadPicture(file, scale);
            first = null;
            var pixels = picture.Pixels;
            Array.Resize(ref pixels, PictureMath.SizeWithLevels(picture.Width, picture.Height, levels));
            PictureMath.FillLevels(pixels, picture.Width, picture.Height, levels);
            return pixels;
        }) { ObjectName = file.Name };
    }

    /// <summary>From its atlas if the build drew it there at the same scale, for drawing an SVG takes long.</summary>
    static Picture ReadPicture(AssetFile file, float scale)
    {
        var folders = PictureFolders.Current;
        return folders.OpenCurrent(file.Path) is { } packed && packed.Find(file.Path) is { } entry
            && folders.GroupOf(file.Path).Read(folders.Files.Folder).ScaleOf(file.Name) == scale
            ? packed.ReadWhole(entry) : Picture.Read(file.FullPath, scale);
    }
}
