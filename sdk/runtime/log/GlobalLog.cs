namespace Vantor.SDK;

/// <summary>Forwards the log messages of all modules to a single receiver, which decides what to do with them.</summary>
public static class GlobalLog
{
    static ILogReceiver _receiver;

    /// <summary>Replaces the receiver; null leaves none.</summary>
    public static void RegisterReceiver(ILogReceiver receiver) => _receiver = receiver;

    /// <summary>
    /// Returns whether a message from that source would be received. Check this before building an expensive message.
    /// </summary>
    public static bool IsEnabled(LogSource pSource) => _receiver?.IsEnabled(pSource) == true;

    /// <summary>The message is dropped if there is no receiver or the receiver has disabled its source.</summary>
    public static void Send(string pMessage, LogSource pSource, LogLevel pType = LogLevel.Log)
    {
        var receiver = _receiver;
        if (receiver != null && receiver.IsEnabled(pSource))
            receiver.HandleLog(pMessage, pType, pSource);
    }
}
