namespace Vantor.Engine;

/// <summary>The severity of a log line. Stored masks and uploads depend on these numbers.</summary>
public enum LogLevel
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}
