namespace Vantor.SDK;

/// <summary>The device's service for local notifications.</summary>
public static class MobileNotificationManager
{
    public static NotificationPermission notificationsStatus { get; private set; }

    /// <summary>Whether the player opened the game by tapping a notification.</summary>
    public static bool IsOpenedWithNotification => Services.Notifications.OpenedGame;

    /// <summary>Starts the service and waits for the player's permission.</summary>
    public static IEnumerator Initialize()
    {
        Services.Notifications.Initialise("default_channel", "Default Channel", "For Generic notifications");
        var permission = Services.Notifications.AskPermission();
        yield return permission;
        notificationsStatus = permission.IsCompletedSuccessfully ? permission.Result : NotificationPermission.Denied;
    }

    /// <summary>Schedules a notification for so many seconds from now. Without permission nothing happens.</summary>
    public static void SendNotification(long delay, string title, string message, int id)
    {
        if (notificationsStatus == NotificationPermission.Granted)
            Services.Notifications.Schedule(id, title, message, delay);
    }

    public static void CancelNotifications() => Services.Notifications.CancelAll();
}
