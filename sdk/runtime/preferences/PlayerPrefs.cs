namespace Vantor.SDK;

/// <summary>
/// Small values that outlive the game, by key, in the store that the build names. What is set can be read at once;
/// <see cref="Save"/> makes it last.
/// </summary>
public static class PlayerPrefs
{
    static readonly PlayerPrefsWrapper wrapper = Choose();

    /// <summary>The default stands in for a missing key.</summary>
    public static string GetString(string pName, string pDefault = "") => wrapper.HasKey(pName) ? wrapper.GetString(pName) : pDefault;

    public static void SetString(string pKey, string pValue) => wrapper.SetString(pKey, pValue);

    /// <summary>The default stands in for a missing key.</summary>
    public static int GetInt(string pName, int pDefault = 0) => wrapper.HasKey(pName) ? wrapper.GetInt(pName) : pDefault;

    public static void SetInt(string pKey, int pValue) => wrapper.SetInt(pKey, pValue);

    public static bool HasKey(string pKey) => wrapper.HasKey(pKey);

    public static void DeleteKey(string pName) => wrapper.DeleteKey(pName);

    public static void DeleteAll() => wrapper.DeleteAll();

    public static void Save() => wrapper.Save();

    /// <summary>Saves settings that may wait: a disk that takes nothing is only logged.</summary>
    public static void TrySave() => Preferences.TrySave(Save);

    public static void Init() => wrapper.Init();

    public static void SetData(string pData) => wrapper.SetData(pData);

    /// <summary>Whether values can be read already.</summary>
    public static bool Initialized() => wrapper.Initialized();

    static PlayerPrefsWrapper Choose()
    {
        var config = BundleManager.GetData<PlayerPrefsWrapperConfig>();
        var type = config == null ? null : config.playerPrefsWrapper.Get();
        var chosen = type?.GetConstructor(Type.EmptyTypes)?.Invoke(null) as PlayerPrefsWrapper ?? new DefaultPlayerPrefs();
        chosen.Init();
        return chosen;
    }
}
