namespace Vantor.SDK;

/// <summary>
/// Finds the one data asset of a class, anywhere in the content. Where there are several, the registry asset
/// "DataManager" decides: the first of a class in its list wins.
/// </summary>
public class DataManager : DataAsset
{
    public const string ManagerFilename = "DataManager";

    static DataManager instance;

    // A failed lookup is cached only until other content is opened. It is cached because the search reads all files.
    static readonly Dictionary<Type, EngineObject> cachedAssets = [];
    static readonly Dictionary<Type, int> searchedIn = [];

    [Stored, Description("where several assets have one class, the first in this list is used")] List<EngineObject> allAssets = [];

    /// <summary>What the registry lists; null without a registry.</summary>
    public static List<EngineObject> AllAssets
    {
        get
        {
            if (instance == null)
                LoadInstance();
            return instance == null ? null : instance.allAssets;
        }
    }

    /// <summary>The list of builds, or null if the content has none.</summary>
    public static BundleManager Bundles => Get<BundleManager>();

    public static bool IsLoaded => instance != null;

    /// <summary>Loads the registry, which then registers itself.</summary>
    public static void LoadInstance() => AssetStore.Load<DataManager>(ManagerFilename);

    /// <summary>The asset of exactly that class, or null; one of a derived class does not count.</summary>
    public static EngineObject Get(Type _type)
    {
        if (!cachedAssets.TryGetValue(_type, out var known))
            return Find(_type);
        return known != null || (ReferenceEquals(known, null) && searchedIn.GetValueOrDefault(_type) == AssetStore.Version) ? known : Find(_type);
    }

    public static T Get<T>() where T : EngineObject => (T)Get(typeof(T));

    protected override void WhenEnabled()
    {
        instance = this;
        cachedAssets.Clear();
    }

    static EngineObject Find(Type _type)
    {
        var asset = AllAssets?.Find(listed => Fits(listed, _type));
        if (asset == null)
            asset = (EngineObject)AssetStore.LoadAll(_type, "").Find(found => Fits((EngineObject)found, _type));
        searchedIn[_type] = AssetStore.Version;
        return cachedAssets[_type] = asset;
    }

    static bool Fits(EngineObject asset, Type type) =>
        asset != null && asset.GetType() == type && asset is not DataAssetAttribute.IValidator { IsIncluded: false };
}
