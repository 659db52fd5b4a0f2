namespace Cloverfold.Tests;

/// <summary>Starts to record one of the game's logs and returns the growing list of its lines.</summary>
static class Recorded
{
    public static List<string> Service(string service)
    {
        var lines = new List<string>();
        ServiceLog.Written += (name, text) =>
        {
            if (name == service)
                lines.Add(text);
        };
        return lines;
    }

    public static List<string> Errors()
    {
        var lines = new List<string>();
        EngineLog.Written += (text, _, level) =>
        {
            if (level is LogLevel.Error or LogLevel.Exception)
                lines.Add(text);
        };
        return lines;
    }
}
