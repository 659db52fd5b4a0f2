namespace Vantor.Engine;

/// <summary>How grave a log line is. Stored masks and uploads use the numbers.</summary>
public enum LogLevel
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}
