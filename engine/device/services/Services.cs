namespace Vantor.Engine;

/// <summary>The platform services. A desktop has none of them, so each is a stand-in that shows or logs its requests.</summary>
public static class Services
{
    public static IAdNetwork Ads { get; set; } = new StandInAds();
    public static IAnalytics Analytics { get; set; } = new LoggedAnalytics();
    public static IRemoteValues RemoteValues { get; set; } = new FileRemoteValues();
    public static INotifications Notifications { get; set; } = new LoggedNotifications();
    public static IShare Share { get; set; } = new LoggedShare();
    public static IGamesService Games { get; set; } = new NoGamesService();
    public static IInstalledApps InstalledApps { get; set; } = new NoInstalledApps();

    /// <summary>Starts the online services for players ("production") or for trying things out.</summary>
    public static Task Start(string environment)
    {
        ServiceLog.Write("online services", $"start in {environment}");
        return Task.CompletedTask;
    }
}
