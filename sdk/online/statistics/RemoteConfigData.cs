namespace Vantor.SDK;

/// <summary>Remotely configured texts by key, kept in the profile. The game fetches none by itself.</summary>
public class RemoteConfigData : SceneComponent
{
    const string Section = "remote";

    bool hasSection;

    /// <summary>Every profile load replaces the entries with those of the profile.</summary>
    public static Dictionary<string, string> RemoteValues { get; } = [];

    /// <summary>Meant for listeners of newly fetched values. It is never raised, since nothing is fetched.</summary>
    public static event Action OnDataLoad { add { } remove { } }

    public static string GetRemoteString(string key, string defaultValue) => RemoteValues.GetValueOrDefault(key, defaultValue);

    public static int GetRemoteInt(string key, int defaultValue) => int.TryParse(GetRemoteString(key, null), out var value) ? value : defaultValue;

    public static bool GetRemoteBool(string key, bool defaultValue) => bool.TryParse(GetRemoteString(key, null), out var value) ? value : defaultValue;

    public JsonObject Serialize(Player player)
    {
        var data = new JsonObject();
        foreach (var (key, value) in RemoteValues)
            data[key] = value;
        return data;
    }

    public void Deserialize(Player player, JsonObject data)
    {
        RemoteValues.Clear();
        foreach (var (key, _) in data ?? [])
            RemoteValues[key] = data.Get(key, "") ?? "";
    }

    /// <summary>Runs after the platform has started and on every resume. A build that fetches values overrides it.</summary>
    public virtual void UpdateValues() { }

    protected override void WhenStarted()
    {
        hasSection = PlayerData.SerializationSubscribe<JsonObject>(Section, Serialize, Deserialize);
        if (AnalyticsPlatformController.IsInitializationOver)
            OnPlatformInitialized(AnalyticsPlatformController.IsInitializationSuccessful);
        else
            AnalyticsPlatformController.OnInitialized += OnPlatformInitialized;
    }

    protected override void WhenPaused(bool paused)
    {
        if (!paused && AnalyticsPlatformController.IsInitializationSuccessful)
            UpdateValues();
    }

    protected override void WhenDestroyed()
    {
        AnalyticsPlatformController.OnInitialized -= OnPlatformInitialized;
        if (hasSection)
            PlayerData.SerializationUnsubscribe(Section);
    }

    void OnPlatformInitialized(bool isSuccessful)
    {
        AnalyticsPlatformController.OnInitialized -= OnPlatformInitialized;
        if (isSuccessful)
            UpdateValues();
    }
}
