namespace Vantor.SDK;

/// <summary>Starts each ad network once and keeps it for the whole run.</summary>
public class AdNetworkManager : SceneComponent
{
    internal const string NoNetwork = "Network not found";
    const string Section = "adManager";

    static readonly List<AdNetwork> networks = [];

    public static AdNetworkManager Instance { get; private set; }
    public static bool useTracking => true;

    public static void Create()
    {
        if (Instance == null)
            new SceneObject(nameof(AdNetworkManager), typeof(AdNetworkManager)).KeepAcrossScenes();
    }

    /// <summary>The network of that class, started on first use; null when the class is not an <see cref="AdNetwork"/>.</summary>
    public static AdNetwork InitNetwork(Type networkType, string key)
    {
        if (networkType == null || !networkType.IsSubclassOf(typeof(AdNetwork)))
            return null;
        var network = GetNetwork(networkType);
        if (network != null)
            return network;
        Create();
        network = (AdNetwork)Instance.SceneObject.Add(networkType);
        networks.Add(network);
        network.Init(key);
        return network;
    }

    public static AdNetwork GetNetwork(Type netType) => networks.Find(network => network != null && network.GetType() == netType);

    /// <summary>Starts a placement's network and adds its adapter to a hub's object. Returns null, with the reason, when that fails.</summary>
    internal static T AddSource<T>(SceneObject hub, AdPlacementData placement, Func<AdNetwork, Type> adapterOf, out string problem) where T : AdBase
    {
        var networkType = placement.wrapperType?.Type;
        var network = InitNetwork(networkType, placement.companyID);
        problem = networkType == null ? $"Wrapper for {placement.wrapperType} doesn't exist"
            : network == null ? NoNetwork
            : !typeof(T).IsAssignableFrom(adapterOf(network)) ? "Wrapper not found"
            : null;
        return problem == null ? (T)hub.Add(adapterOf(network)) : null;
    }

    protected override void WhenCreated()
    {
        if (Instance != null)
            DestroyNow(this);
        else
            Instance = this;
    }

    protected override void WhenStarted() => PlayerData.SerializationSubscribe<JsonObject>(Section, _ => [], null);

    protected override void WhenDestroyed()
    {
        if (ReferenceEquals(Instance, this))
            PlayerData.SerializationUnsubscribe(Section);
    }
}
