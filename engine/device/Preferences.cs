namespace Vantor.Engine;

/// <summary>
/// Small persistent strings and numbers, by key. A missing value reads as "" or 0. A value can be read as soon as it is set, and is on the disk after
/// <see cref="Save"/>.
/// </summary>
public static class Preferences
{
    static PreferenceStore? store;
    static string? location;

    /// <summary>The folder that holds them. Set it before anything is read.</summary>
    public static string Location
    {
        get => location ??= Path.Combine(AppFiles.DataFolder, "preferences");
        set => (location, store) = (value, null);
    }

    static PreferenceStore Store => store ??= new PreferenceStore(Location);

    /// <summary>Reads them before their first use. Returns false when another program does not let go of one of their files.</summary>
    public static bool TryOpen()
    {
        try
        {
            return Store != null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e);
            return false;
        }
    }

    /// <summary>Whether a file of the preferences could not be read whole at this start.</summary>
    public static bool WasDamaged => Store.WasDamaged;

    public static string GetString(string key) => Store.Get(key) ?? "";

    public static int GetInt(string key) =>
        int.TryParse(Store.Get(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public static void SetString(string key, string value) => Store.Set(key, value ?? "");
    public static void SetInt(string key, int value) => Store.Set(key, value.ToString(CultureInfo.InvariantCulture));
    public static bool HasKey(string key) => Store.Get(key) != null;
    public static void DeleteKey(string key) => Store.Set(key, null);
    public static void DeleteAll() => Store.Clear();
    /// <summary>Writes all changes to the disk. If that fails it throws, the values stay in memory, and the next call tries again.</summary>
    public static void Save()
    {
        // The game that closes has no later save.
        if (App.IsQuitting)
            AppFiles.Patiently(Store.Save);
        else
            Store.Save();
    }

    /// <summary>Like <see cref="Save"/>, for settings that can wait: if writing fails, the error is logged and the game continues.</summary>
    public static void TrySave(Action? save = null)
    {
        try
        {
            (save ?? Save)();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"Settings could not be saved; the next save tries again. Is the disk full, or {Location} not writable? {e.Message}");
        }
    }
}
