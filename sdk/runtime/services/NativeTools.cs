namespace Vantor.SDK;

/// <summary>Information about the device, and requests to its system.</summary>
public static class NativeTools
{
    const string IdKey = "unique_device_id";

    static string _imei = "";

    /// <summary>Who installed the game; may be empty.</summary>
    public static string Installer { get; } = App.Installer;

    public static string DeviceModel => Device.Model;
    public static string DeviceId => Device.Id;
    public static string InstallerId => CurrentBundle.identifier;

    /// <summary>A random id of this installation, created on first use. Despite its name it is not a phone's IMEI.</summary>
    public static string IMEI
    {
        get
        {
            if (_imei.Length > 0)
                return _imei;
            _imei = PlayerPrefs.GetString(IdKey);
            if (string.IsNullOrWhiteSpace(_imei))
            {
                _imei = Guid.NewGuid().ToString();
                PlayerPrefs.SetString(IdKey, _imei);
                PlayerPrefs.TrySave();
            }
            return _imei;
        }
    }

    /// <summary>The store that the game came from; NONE when unknown.</summary>
    public static PlatformType Vendor => StoreOf(Installer);

    internal static PlatformType StoreOf(string installer)
    {
        var name = installer?.ToLowerInvariant() ?? "";
        if (string.IsNullOrWhiteSpace(name))
            return PlatformType.NONE;
        foreach (var (part, store) in new[]
        {
            ("regional", PlatformType.ANDROID_REGIONAL), ("vending", PlatformType.ANDROID), ("amazon", PlatformType.AMAZON),
            ("huawei", PlatformType.HUAWEI), ("appmarket", PlatformType.HUAWEI), ("partner", PlatformType.ANDROID_PARTNER),
        })
            if (name.Contains(part))
                return store;
        EngineLog.Error("Unknown installer " + installer);
        return PlatformType.NONE;
    }

    /// <summary>Opens a page, a mail or a store page with the system. Links to anything else, which may come from outside, are refused.</summary>
    public static void OpenURL(string pUrl) => App.OpenLink(pUrl);

    /// <summary>Sends the game to the background on systems that support it. On a desktop the game quits.</summary>
    public static void QuitApplication()
    {
        EngineLog.Warning("[Minimize] currentActivity is null → quitting");
        App.Quit();
    }

    /// <summary>Returns the path of a file in the storage that programs share. A desktop has no such storage, so the name is returned unchanged.</summary>
    public static string GetExternalSavePath(string _filename) => _filename;

    public static bool HaveFile(string _path) => File.Exists(_path);

    // A desktop needs no permission.
    public static bool HaveReadPermission() => true;
    public static void RequestReadPermissions() { }
    public static bool HaveWritePermission() => true;
    public static void RequestWritePermissions() { }
}
