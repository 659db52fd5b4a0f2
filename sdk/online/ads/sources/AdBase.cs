namespace Vantor.SDK;

/// <summary>Base of the adapters through which a hub loads and shows one format of one ad network.</summary>
public abstract class AdBase : SceneComponent
{
    [NonSerialized] public AdPlacementData data;
    /// <summary>The clock second of the last load request; 0 allows a new one at once.</summary>
    [NonSerialized] public long lastRequest;
    /// <summary>The name of the place in the game, which the network gets with a show.</summary>
    [NonSerialized] public string placement = "";
    /// <summary>The expected revenue of the loaded advertisement, or -1.</summary>
    [NonSerialized] public double price = -1;

    /// <summary>Reports the end of a load to the hub.</summary>
    public Action<bool, AdPlacementData> Loaded { get; set; }
    /// <summary>Reports the end of a show to the hub, with the watched flag and the network's name.</summary>
    public Action<bool, string> Shown { get; set; }
    public Action<AdInfo> Paid { get; set; }

    /// <summary>The <see cref="AdNetwork"/> class that this adapter belongs to.</summary>
    public abstract Type NetworkType { get; }
    public virtual string ProviderName => "Abstract";
    public abstract bool IsReady { get; }
    public virtual bool IsLoading => false;

    public double AdPrice => price;
    public AdNetwork Network => AdNetworkManager.GetNetwork(data?.wrapperType?.Type ?? NetworkType);

    public virtual bool SelfTest()
    {
        EngineLog.Write(ProviderName + " have no any test.");
        return true;
    }

    /// <summary>Starts to listen to the network, which is running by now.</summary>
    public abstract void Init();
    public abstract void Load(float _maxDelay);
    public abstract void Show();

    /// <summary>Takes the placement, and calls <see cref="Init()"/> as soon as the network has started.</summary>
    public void Init(AdPlacementData _data)
    {
        data = _data;
        var network = Network != null ? Network : AdNetworkManager.InitNetwork(NetworkType, data.companyID);
        if (network == null)
            return;
        network.OnInit -= OnNetworkDeferredInit;
        if (network.Initiated)
            InternalInit(network);
        else
            network.OnInit += OnNetworkDeferredInit;
    }

    public void InternalInit(AdNetwork net) => Init();

    public void EnqueueLoad() => AdLoadingQueue.Enqueue(this);

    public void Show(string _placement)
    {
        placement = _placement;
        Show();
    }

    public void Log(string message) => GlobalLog.Send($"{ProviderName} {message}", LogSource.Ads);

    void OnNetworkDeferredInit()
    {
        var network = Network;
        if (network == null)
            return;
        network.OnInit -= OnNetworkDeferredInit;
        if (this != null)
            InternalInit(network);
    }
}
