namespace Cloverfold.Tests;

/// <summary>The game that a play test runs in.</summary>
public static class GameUnderTest
{
    /// <summary>Does what a player does: <c>Play.Tap("Close")</c>. Only in tests marked with <see cref="PlayTestAttribute"/>.</summary>
    public static SimulatedPlayer Play { get; private set; }

    internal static void Start(string dataFolder, bool withGameContent)
    {
        AppFiles.DataFolder = dataFolder;
        if (!withGameContent)
            AppFiles.ContentFolder = Content.Folder;
        var window = new HeadlessWindow();
        App.Window = window;
        Play = new SimulatedPlayer(window, delta => WindowLoop.Frame(delta));
        GameLoop.Start(GameAssemblies.All, () => { });
    }

    /// <summary>Makes the scheduler and the clock, which the game itself makes from its content.</summary>
    public static void StartServices() => new SceneObject("Services", typeof(Delay), typeof(Clocks)).KeepAcrossScenes();

    /// <summary>Makes the player, which loads the profile: the one given, else what an earlier run has left.</summary>
    public static Player StartPlayer(Dictionary<string, string> profile = null)
    {
        if (profile != null)
            PlayerProfileLocal.SaveToPrefs(profile, PlayerProfile.GetPassword(Player.Sole), "data_0");
        var player = new SceneObject("Player").Add<Player>();
        var isDone = Player.OnLoadFinishedAsync();
        while (!isDone.IsCompleted)
            Play.Frames(1);
        return player;
    }

    /// <summary>Runs frames until an awaited test has ended.</summary>
    internal static void RunUntil(Task task)
    {
        while (!task.IsCompleted)
        {
            Play.Frames(1);
            // Work of other threads, such as an answer from the web, gets real time to end.
            System.Threading.Thread.Sleep(0);
        }
        task.GetAwaiter().GetResult();
    }
}
