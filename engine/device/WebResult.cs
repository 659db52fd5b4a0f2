namespace Vantor.Engine;

/// <summary>How a web call ended.</summary>
public enum WebResult
{
    InProgress,
    Success,

    /// <summary>No answer: no network, no such server, or the time was up.</summary>
    Connection,

    /// <summary>The server answered with an error.</summary>
    Protocol,

    /// <summary>The answer came, but is not what it should be.</summary>
    DataProcessing,
}
