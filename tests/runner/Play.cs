namespace Cloverfold.Tests;

/// <summary>Plays the game in a test: steps its time, taps, drags and types, and tells what is shown.</summary>
public static class Play
{
    internal static void Start(string dataFolder) => AppFiles.DataFolder = dataFolder;
    internal static void Until(Task task) => task.GetAwaiter().GetResult();
}
