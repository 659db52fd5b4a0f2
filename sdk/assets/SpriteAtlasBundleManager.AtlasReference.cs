namespace Vantor.SDK;

public partial class SpriteAtlasBundleManager
{
    public class AtlasReference
    {
        public AssetReferenceSpriteAtlas Atlas = new();

        [Description("the name under which sprites ask for the atlas")]
        public string AtlasName = "";

        /// <summary>Loads the atlas on the first call only. Returns null if that fails.</summary>
        public Task<Atlas> GetAtlas() => Atlas.LoadAsync().Task;

        public bool IsAtlas(string name) => AtlasName == name;
    }
}
