namespace Cloverfold.Tests;

/// <summary>The failure of a test in another process: its message, place and the game's log.</summary>
public sealed class PlayTestException(string message, string place, string log)
    : Exception(log.Trim().Length == 0 ? message : $"{message}{Environment.NewLine}The game's log:{Environment.NewLine}{log.TrimEnd()}")
{
    public override string StackTrace => place;
}
