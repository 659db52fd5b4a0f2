namespace Vantor.Engine;

/// <summary>Loads sprites from the atlas that the build packed, or from the picture file itself when that is newer.</summary>
sealed class SpriteLoader : IAssetLoader
{
    public EngineObject? Load(AssetFile file)
    {
        var folders = PictureFolders.Current;
        var group = folders.GroupOf(file.Path);
        if (folders.OpenCurrent(file.Path) != null)
            return AtlasSlot.Of(group.Name).Find(file.Name);

        var own = group.Read(folders.Files);
        var texture = TextureLoader.Read(file, own.ScaleOf(file.Name));
        var info = own.Describe(file.Name, new Int2(texture.Width, texture.Height));
        var sprite = Sprite.Create(texture, new Rect(0, 0, texture.Width, texture.Height), info.Pivot / new Vector2(texture.Width, texture.Height), info.PixelsPerUnit, info.Border);
        (sprite.ObjectName, sprite.FrameCount) = (file.Name, info.Frames);
        return sprite;
    }
}
