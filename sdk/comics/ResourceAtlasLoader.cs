/*
 * Loads an atlas by its content path and hands its sprites to the images in the table. The atlas
 * is kept until Release, so a repeated LoadAsync only fills the images again.
 */
namespace Vantor.SDK;

/// <summary>Loads the pictures of an issue from an atlas of the game's own content.</summary>
public class ResourceAtlasLoader : SceneComponent, IComicsIssueLoader
{
    [Stored] string spriteAtlasPath = "";
    [Stored] List<SpriteMapper> spriteTable = [];

    Atlas spriteAtlas;

    public async Task LoadAsync()
    {
        if (string.IsNullOrWhiteSpace(spriteAtlasPath))
            return;
        if (spriteAtlas == null)
            spriteAtlas = await AssetStore.LoadAsync<Atlas>(spriteAtlasPath).Task;
        LoadSprites();
    }

    public void LoadSprites()
    {
        if (spriteAtlas != null)
            SpriteMapper.Fill(spriteTable, spriteAtlas);
    }

    public void ReleaseSprites() => SpriteMapper.Fill(spriteTable, null);

    public void Release()
    {
        ReleaseSprites();
        AssetStore.Release(spriteAtlas);
        // Makes the next LoadAsync load again instead of using the released atlas.
        spriteAtlas = null;
    }
}
