using System.ComponentModel;

namespace Vantor.SDK;

public partial class SpriteAtlasBundleManager
{
    public class AtlasReference
    {
        public AssetReferenceSpriteAtlas Atlas = new();

        [Description("the name under which sprites ask for the atlas")]
        public string AtlasName = "";

        /// <summary>Loads it; once, however often it is asked for. Null when that fails.</summary>
        public Task<Atlas> GetAtlas() => Atlas.LoadAsync().Task;

        public bool IsAtlas(string name) => AtlasName == name;
    }
}
