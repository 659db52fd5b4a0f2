namespace Vantor.SDK;

public class AssetReferenceSpriteAtlas : ContentReference<Atlas>
{
    public AssetReferenceSpriteAtlas() { }
    public AssetReferenceSpriteAtlas(string guid) : base(guid) { }
}
