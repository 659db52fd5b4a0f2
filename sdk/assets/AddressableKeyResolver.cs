namespace Vantor.SDK;

/// <summary>Asks the listed resolvers in turn; the first answer counts.</summary>
public class AddressableKeyResolver : DataAssetInstance<AddressableKeyResolver>, IAddressableKeyResolver
{
    [Stored, Description("assets that are key resolvers, in the order of asking")]
    DataAsset[] keyResolvers = [];

    public void Initialize()
    {
        foreach (IAddressableKeyResolver resolver in keyResolvers)
            resolver.Initialize();
    }

    public IContentKey Resolve(object asset) => TryResolve(asset, out var key) ? key : null;

    public bool TryResolve(object asset, out IContentKey key)
    {
        key = null;
        foreach (IAddressableKeyResolver resolver in keyResolvers)
            if (resolver.TryResolve(asset, out key))
                return true;
        return false;
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void InitializeOnLoad()
    {
        if (Instance != null)
            Instance.Initialize();
    }
}
