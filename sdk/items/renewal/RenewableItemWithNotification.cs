namespace Vantor.SDK;

/// <summary>A renewable item that notifies the absent player when it is full again.</summary>
public class RenewableItemWithNotification : RenewableItem
{
    [Stored, Description("the key of the notification's text; empty for none")] string notificationTag = "";
    [Stored] bool isCritical = true;

    public static bool CheckValid(string tag) => !string.IsNullOrWhiteSpace(tag);

    /// <summary>Null while the item is full.</summary>
    public PushNotifications.Message[] GetMessage() => IsTimerActive ? [new("rni", TimeFull - Clocks.time, notificationTag, isCritical)] : null;

    protected override void OnActivate()
    {
        base.OnActivate();
        if (CheckValid(notificationTag))
            PushNotifications.GetNotifications += GetMessage;
    }

    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        PushNotifications.GetNotifications -= GetMessage;
    }
}
