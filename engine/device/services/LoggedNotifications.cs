/*
 * Logs notification requests instead of showing them; nothing is kept, so CancelAll only writes a
 * line.
 */
namespace Vantor.Engine;

sealed class LoggedNotifications : INotifications
{
    public bool OpenedGame => false;
    public void Initialise(string channelId, string channelName, string channelText) { }
    public Task<NotificationPermission> AskPermission() => Task.FromResult(NotificationPermission.Granted);

    /// <summary>
    /// The logged time is the local clock plus the delay: 90 seconds at 12:00:00 gives 12:01:30.
    /// </summary>
    public void Schedule(int id, string title, string text, long seconds) =>
        ServiceLog.Write("notification", $"{id} at {DateTime.Now.AddSeconds(seconds):yyyy-MM-dd HH:mm:ss}: {title}: {text}");

    public void CancelAll() => ServiceLog.Write("notification", "all cancelled");
}
