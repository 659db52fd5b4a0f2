namespace Vantor.Engine;

/// <summary>Loads an atlas from its settings file, for code that swaps atlases or loads them late.</summary>
sealed class AtlasLoader : IAssetLoader
{
    public EngineObject? Load(AssetFile file)
    {
        var folders = PictureFolders.Current;
        var group = folders.GroupOf(file.Path);
        if (folders.Open(group) is not { } packed)
        {
            EngineLog.Error($"The pictures of {file.Path} are not packed yet: build the game.");
            return null;
        }
        var atlas = packed.Load(group.Name, new SpritePages());
        Atlas.RaiseRegistered(atlas);
        return atlas;
    }
}
