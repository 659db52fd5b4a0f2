namespace Vantor.Engine;

/// <summary>How a web call ended.</summary>
public enum WebResult
{
    InProgress,
    Success,

    /// <summary>There was no response: no network, an unknown server, or a timeout.</summary>
    Connection,

    /// <summary>The server answered with an error.</summary>
    Protocol,

    /// <summary>The response could not be processed.</summary>
    DataProcessing,
}
