namespace Vantor.SDK;

/// <summary>Starts the analytics platform once per process and tells whether that succeeded.</summary>
public class AnalyticsPlatformController : SceneComponent
{
    const int Available = 0, UnavailableOther = 7;

    /// <summary>Raised once, with true when the platform has started.</summary>
    public static event Action<bool> OnInitialized;

    public static AnalyticsPlatformStatus Status { get; private set; }

    /// <summary>The result of the platform's dependency check; 0 means available.</summary>
    public static int DependencyStatus { get; private set; } = UnavailableOther;

    public static bool IsInitializationSuccessful => Status == AnalyticsPlatformStatus.Successful;
    public static bool IsInitializationFailed => Status == AnalyticsPlatformStatus.Failed;
    public static bool IsInitializationOver => IsInitializationSuccessful || IsInitializationFailed;

    public static async void Initialize()
    {
        EngineLog.Write("The analytics platform starts.");
        Status = AnalyticsPlatformStatus.Initializing;
        DependencyStatus = await Services.Analytics.Check();
        // Also after an immediate answer, the other components of this frame get to subscribe first.
        await Task.Yield();
        var isAvailable = DependencyStatus == Available;
        if (isAvailable)
            InitializePlatform();
        else
            EngineLog.Error($"Not all dependencies of the analytics platform could be resolved: {DependencyStatus}");
        Status = isAvailable ? AnalyticsPlatformStatus.Successful : AnalyticsPlatformStatus.Failed;
        OnInitialized?.Invoke(isAvailable);
    }

    public static void InitializePlatform()
    {
        EngineLog.Write("The analytics platform begins to collect.");
        Services.Analytics.Collect(true);
    }

    protected override void WhenStarted()
    {
        if (Status == AnalyticsPlatformStatus.None)
            Initialize();
    }
}
