namespace Vantor.SDK;

/// <summary>
/// Stands in for a device's list of installed programs with those that were "installed" on the stand-in server's store pages. A
/// desktop game does not pause while the player is in the browser, so this asks the server until the tapped game is there.
/// </summary>
public class StandInStore : SceneComponent, IInstalledApps
{
    const int MillisecondsBetweenQuestions = 3000;

    readonly List<string> installed = [];

    IReadOnlyList<string> IInstalledApps.List() => installed;

    bool IInstalledApps.Launch(string identifier) => false;

    protected override async void WhenStarted()
    {
        if (NetworkConfig.OnStandInServer("store/installed") is not { } address)
            return;
        Services.InstalledApps = this;
        while (this != null && !App.IsQuitting)
        {
            if (BannerRouter.Instance != null && BannerRouter.Instance.IsAwaitingInstall)
                Refresh(await NetworkManager.Request(address));
            await ExTask.Wait(MillisecondsBetweenQuestions);
        }
    }

    void Refresh(string answer)
    {
        installed.Clear();
        installed.AddRange(answer.Split('\n', StringSplitOptions.RemoveEmptyEntries));
        ExternalAppTools.ClearAppsCache();
        if (installed.Count > 0 && BannerRouter.Instance != null)
            BannerRouter.Instance.CheckRewards();
    }
}
