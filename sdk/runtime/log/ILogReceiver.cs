namespace Vantor.SDK;

/// <summary>Gets the messages sent to <see cref="GlobalLog"/>.</summary>
public interface ILogReceiver
{
    void HandleLog(string message, LogLevel type, LogSource source);

    /// <summary>Whether messages of the area are wanted.</summary>
    bool IsEnabled(LogSource source);
}
