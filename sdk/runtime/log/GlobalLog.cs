namespace Vantor.SDK;

/// <summary>Takes the diagnostic messages of all modules to the one receiver, which decides what to do with them.</summary>
public static class GlobalLog
{
    static ILogReceiver _receiver;

    /// <summary>Replaces the receiver; null leaves none.</summary>
    public static void RegisterReceiver(ILogReceiver receiver) => _receiver = receiver;

    /// <summary>Whether a message of that area would reach anybody. Ask before building a costly one.</summary>
    public static bool IsEnabled(LogSource pSource) => _receiver?.IsEnabled(pSource) == true;

    /// <summary>Without a receiver, or from an area that it does not want, the message is lost.</summary>
    public static void Send(string pMessage, LogSource pSource, LogLevel pType = LogLevel.Log)
    {
        var receiver = _receiver;
        if (receiver != null && receiver.IsEnabled(pSource))
            receiver.HandleLog(pMessage, pType, pSource);
    }
}
