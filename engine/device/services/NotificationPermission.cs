namespace Vantor.Engine;

/// <summary>Whether the player lets the game send notifications.</summary>
public enum NotificationPermission
{
    Pending = 0,
    Granted = 1,
    Denied = 2,
}
