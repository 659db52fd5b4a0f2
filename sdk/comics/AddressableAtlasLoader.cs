/*
 * Loads an atlas through an asset reference and hands its sprites to the images in the table.
 * LoadAsync awaits the load and then fills them, and Release empties them before it gives up the
 * atlas.
 */
namespace Vantor.SDK;

/// <summary>Loads the pictures of an issue from an atlas that may have to be downloaded.</summary>
public class AddressableAtlasLoader : SceneComponent, IComicsIssueLoader
{
    [Stored] AssetReferenceSpriteAtlas spriteAtlasReference = new();
    [Stored, Description("which images get which sprites of the atlas")] List<SpriteMapper> spriteTable = [];

    public bool IsLoaded() => spriteAtlasReference.IsValid && spriteAtlasReference.Operation.IsDone;

    public async Task LoadAsync()
    {
        if (!spriteAtlasReference.RuntimeKeyIsValid())
            return;
        // A load that has already been started is awaited again, not started twice.
        if (!spriteAtlasReference.IsValid)
            spriteAtlasReference.Load();
        await spriteAtlasReference.Operation.Task;
        LoadSprites();
    }

    public void LoadSprites()
    {
        if (IsLoaded())
            SpriteMapper.Fill(spriteTable, spriteAtlasReference.Asset as Atlas);
    }

    public void ReleaseSprites() => SpriteMapper.Fill(spriteTable, null);

    public void Release()
    {
        ReleaseSprites();
        if (IsLoaded())
            spriteAtlasReference.Release();
    }
}
