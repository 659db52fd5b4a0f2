namespace Vantor.SDK;

/// <summary>Finds and starts other programs on the device.</summary>
public static class ExternalAppTools
{
    static readonly List<string> InstalledApps = [];

    // The installed programs as the system names them, or null if it has no such list.
    static IReadOnlyList<string> appList;

    // Programs may be installed or removed while the game is in the background.
    static ExternalAppTools() => Delay.OnPaused += isPaused =>
    {
        ClearAppsCache();
        if (!isPaused)
            appList = Services.InstalledApps.List();
    };

    public static void OpenAppOrLink(string pBundle, string pUrl) => NativeTools.OpenURL(pUrl);

    /// <summary>Reads the list of programs; calls back in the next frame.</summary>
    public static void CachePackages(Action onComplete)
    {
        LoadAppList();
        FillInstalledApps();
        Delay.Call(onComplete);
    }

    /// <summary>Checks whether a program is installed, ignoring case, and calls back in the next frame.</summary>
    /// <param name="launchIfPresent">Starts the program if the name matches exactly.</param>
    public static void CheckPackageAppIsPresent(string package, bool launchIfPresent = false, Action<bool> onCommplete = null)
    {
        if (!string.IsNullOrWhiteSpace(package))
            FillInstalledApps();
        var isInstalled = !string.IsNullOrWhiteSpace(package) && InstalledApps.Contains(package.ToLowerInvariant());
        if (isInstalled && launchIfPresent)
            Launch(package);
        Delay.Call(() => onCommplete.Execute(isInstalled));
    }

    public static void ClearAppsCache() => InstalledApps.Clear();

    static void LoadAppList()
    {
        appList ??= Services.InstalledApps.List();
        if (appList == null)
            EngineLog.Error("ExternalAppTools: currentActivity is null");
    }

    static void FillInstalledApps()
    {
        if (InstalledApps.Count > 0 || appList == null)
            return;
        foreach (var name in appList)
            if (!string.IsNullOrWhiteSpace(name) && !InstalledApps.Contains(name.ToLowerInvariant()))
                InstalledApps.Add(name.ToLowerInvariant());
    }

    static void Launch(string package)
    {
        LoadAppList();
        foreach (var name in appList)
            if (name == package && Services.InstalledApps.Launch(package))
                return;
    }
}
