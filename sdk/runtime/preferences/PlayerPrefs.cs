namespace Vantor.SDK;

/// <summary>
/// Small persistent values by key, kept in the store that the build specifies. A value can be read as soon as it is set;
/// <see cref="Save"/> persists it.
/// </summary>
public static class PlayerPrefs
{
    static PlayerPrefsWrapper wrapper => field ??= Choose();

    /// <summary>Returns the default when the key is missing.</summary>
    public static string GetString(string pName, string pDefault = "") => wrapper.HasKey(pName) ? wrapper.GetString(pName) : pDefault;

    public static void SetString(string pKey, string pValue) => wrapper.SetString(pKey, pValue);

    /// <summary>Returns the default when the key is missing.</summary>
    public static int GetInt(string pName, int pDefault = 0) => wrapper.HasKey(pName) ? wrapper.GetInt(pName) : pDefault;

    public static void SetInt(string pKey, int pValue) => wrapper.SetInt(pKey, pValue);

    public static bool HasKey(string pKey) => wrapper.HasKey(pKey);

    public static void DeleteKey(string pName) => wrapper.DeleteKey(pName);

    public static void DeleteAll() => wrapper.DeleteAll();

    public static void Save() => wrapper.Save();

    /// <summary>Saves settings that are not urgent. A failed write is only logged.</summary>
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
