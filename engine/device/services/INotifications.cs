namespace Vantor.Engine;

/// <summary>Messages that the system shows while the game is closed.</summary>
public interface INotifications
{
    /// <summary>The game was opened by a tap on one.</summary>
    bool OpenedGame { get; }

    void Initialise(string channelId, string channelName, string channelText);
    Task<NotificationPermission> AskPermission();
    void Schedule(int id, string title, string text, long seconds);

    /// <summary>Removes scheduled notifications and those already shown.</summary>
    void CancelAll();
}
