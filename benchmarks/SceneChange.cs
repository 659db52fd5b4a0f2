using System.Diagnostics;

namespace Cloverfold.Bench;

static class SceneChange
{
    /// <summary>The slower way of the first trip from a late farm, until the profile is loaded and all entities stand.</summary>
    [Figure("change of scene, without the graphics card", 1, "s")]
    static double Trip()
    {
        Valley.Open(new BlindDevice(), "main");
        Shortcuts.GoToQuest(QuestDatabase.Get("chairs-for-all"));
        for (var i = 0; i < 120; i++)
            GameLoop.Frame(Valley.delta);
        return Math.Max(GoTo("hollow"), GoTo("valley"));
    }

    static double GoTo(string scene)
    {
        var (seconds, isShown) = (0d, false);
        PlayerEntities.OnLoaded += _ => isShown = true;
        var watch = Stopwatch.StartNew();
        PlayerSceneManager.Load(scene);
        while (PlayerSceneManager.IsLoading || !isShown)
        {
            GameLoop.Frame(Valley.delta);
            // A quick frame still waits for the screen.
            seconds += Math.Max(watch.Elapsed.TotalSeconds, Valley.delta);
            watch.Restart();
        }
        return seconds;
    }
}
