using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>The main interface, the flying gains and the barn's window. The frames are measured with everything else of the valley switched off.</summary>
static class MainInterface
{
    const int FlyingFrames = 12;

    [Figure("frame of the resting main interface at level 30", 0.1, "ms")]
    static double Resting()
    {
        Open();
        return 1000 * Median.Run(400, Frame);
    }

    [Figure("bytes of a frame of the resting main interface at level 30", 0, "B")]
    static double RestingBytes()
    {
        Open();
        return Allocated.ByRun(30, Frame);
    }

    /// <summary>The middle one of nine seconds.</summary>
    [Figure("redraws in a second of the main interface with running countdowns", 1, "")]
    static double Countdowns()
    {
        FrameTime.UtcNow = DateTime.UtcNow;
        Open();
        // The offers begin at a load.
        Player.Current.Save(true);
        Player.Current.Load();
        Frames(400);
        // The countdown shows seconds only in its last hour.
        FrameTime.UtcNow += TimeSpan.FromSeconds(OfferManager.Instance.GetOffer<QueueOffer>().SecondsLeft - 1800);
        Frames(400);
        var redraws = new int[9];
        for (var frame = 0; frame < 60 * redraws.Length; frame++)
        {
            var before = UiPainter.Rebuilds;
            Frame();
            redraws[frame / 60] += UiPainter.Rebuilds != before ? 1 : 0;
        }
        Array.Sort(redraws);
        return redraws[^1] > 0 ? redraws[redraws.Length / 2] : throw new InvalidOperationException("No countdown runs.");
    }

    [Figure("frame with 200 flying items", 0.3, "ms")]
    static double Flying()
    {
        Open();
        return 1000 * Median.Of(9, static () =>
        {
            Launch();
            return Median.Run(FlyingFrames, Frame);
        });
    }

    [Figure("bytes of a frame with 200 flying items, between their start and their arrival", 0, "B")]
    static double FlyingBytes()
    {
        Open();
        Launch();
        Launch();
        return Allocated.ByRun(FlyingFrames, Frame);
    }

    /// <summary>The slowest of the openings after the first, which also compiles the code.</summary>
    [Figure("opening the barn with every good again, before drawing", 10, "ms")]
    static double Barn()
    {
        Open();
        foreach (var item in ItemDatabase.EnumerateEntries())
            if (item.Weight == ItemData.WeightMode.Normal)
                PlayerItems.Current.AddItem(item, 5, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        var times = new List<double>();
        for (var round = 0; round < 4; round++)
        {
            var start = Stopwatch.GetTimestamp();
            var window = WindowBase.Open<UIStorageBase>();
            Frame();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            window.Close();
            Frames(30);
        }
        return Math.Max(times[1], Math.Max(times[2], times[3]));
    }

    static void Frame() => GameLoop.Frame(Valley.delta);

    static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            Frame();
    }

    /// <summary>Lets earlier items land, then starts twenty bursts of ten coins and waits until all of them are in the air.</summary>
    static void Launch()
    {
        Frames(120);
        for (var i = 0; i < 20; i++)
            PlayerItems.Current.AddItem(Item.CoinID, 10, null);
        Frames(30);
    }

    static void Open()
    {
        Valley.Open(new BlindDevice());
        Player.Current.level = 30;
        string[] scenery = ["Weather", "Ground", "Scenery", "Areas", "Things", "Events", "Lessons"];
        foreach (var root in SceneObject.All<Transform>())
            if (root.Parent == null && Array.IndexOf(scenery, root.ObjectName) >= 0)
                root.SceneObject.SetActive(false);
        foreach (var entity in PlayerEntities.Current.GetEntities())
            if (entity.ViewGameObject != null)
                entity.ViewGameObject.SetActive(false);
        Frames(400);
    }
}
