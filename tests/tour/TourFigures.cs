using System.Diagnostics;
using System.Threading;

namespace Cloverfold.Tests;

/// <summary>Plays the tour in a real window and prints figures for <c>./bench</c>. To save time, only the frames that matter are drawn.</summary>
static class TourFigures
{
    const int LastFrames = 5, ReturnMilliseconds = 200, OpeningFrames = 3, LoadingFrames = 20, WarmUpFrames = 60, RestingFrames = 20,
        AnyRate = 100_000;

    static readonly Dictionary<Type, double> openings = [];
    static SimulatedPlayer window;

    public static int Run(string[] arguments)
    {
        AppFiles.DataFolder = arguments[1];
        using var real = new GameWindow(1280, 720);
        real.Appear();
        window = real.Simulate(null);
        Drawing.OnlyForScreenshots = true;
        StartWarmUp.InspectClasses();
        GameLoop.Start(GameAssemblies.All, () => { });
        if (arguments is ["memory", _, var farm, var savedAt])
            MeasureMemory(farm, DateTime.Parse(savedAt, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind));
        else
            MeasureOpenings();
        return 0;
    }

    /// <summary>
    /// An opening counts with the longest of its first frames. The first of them includes the call that opens the window. As for a player, the frames
    /// before it were drawn too, and what the game prepares after a load has had its time.
    /// </summary>
    static void MeasureOpenings()
    {
        var (start, framesLeft, isAsked) = (0L, 0, false);
        var (opened, openedAt, loadedAt) = ((Type)null, 0, 0);
        Player.OnBeforeLoad += (_, _) => loadedAt = FrameTime.Count;
        WindowBase.CanOpenGlobal += _ =>
        {
            // What the tour does between two frames to prepare a window does not count.
            if (!isAsked)
                (start, isAsked) = (Stopwatch.GetTimestamp(), true);
            return true;
        };
        GUIManager.OnWindowOpened += window =>
        {
            openedAt = FrameTime.Count;
            // The frames of a load lie behind the start-up screen.
            if (FrameTime.Count > loadedAt + LoadingFrames && openings.TryAdd(window.GetType(), 0))
                (opened, framesLeft) = (window.GetType(), OpeningFrames);
            Drawing.OnlyForScreenshots = false;
        };
        RunTour(new WindowTour(LanguageCode.EN), delta =>
        {
            if (FrameTime.Count < loadedAt + WarmUpFrames)
                Thread.Sleep(TimeSpan.FromSeconds(delta));
            if (framesLeft < OpeningFrames)
                start = Stopwatch.GetTimestamp();
            isAsked = true;
            // To save time, the frames in which an open window rests are not drawn.
            Drawing.OnlyForScreenshots = FrameTime.Count - openedAt is > OpeningFrames and < RestingFrames;
            Frame(delta);
            if (framesLeft > 0)
            {
                openings[opened] = Math.Max(openings[opened], Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                framesLeft--;
            }
            (start, isAsked) = (Stopwatch.GetTimestamp(), false);
        });
        var slowest = new List<KeyValuePair<Type, double>>(openings);
        slowest.Sort(static (a, b) => b.Value.CompareTo(a.Value));
        foreach (var (each, time) in slowest)
            Console.WriteLine(FormattableString.Invariant($"Opened in {time:0.0} ms: {each.Name}"));
    }

    static void MeasureMemory(string farm, DateTime savedAt)
    {
        var tour = new WindowTour(LanguageCode.EN);
        tour.OnStop += static (_, _) => Draw();
        RunTour(tour, Frame);
        Tell("after the windows");

        Preferences.Location = Path.Combine(farm, "preferences");
        Valley.StartAgain(savedAt);
        if (Player.Current.level < 30)
            throw new InvalidOperationException("The finished farm did not load.");
        var robot = new Robot { BeforeDeed = Draw };
        robot.Settle();
        foreach (var area in AreaManager.Instance.Areas)
        {
            GameCamera.Instance.ShowInstant(area.Center);
            Draw();
        }
        foreach (var room in RoomDatabase.EnumerateEntries())
        {
            CloverHouse.Window.Open(room);
            Play.Wait(2);
            Draw();
            CloverHouse.Window.Close();
            Play.Wait(2);
        }
        Tell("after all was seen");
        for (var half = 1; half <= 2; half++)
        {
            for (var end = Clocks.time + 1800; Clocks.time < end;)
                robot.Visit((end - Clocks.time) / 60d);
            Tell($"after {half * 30} minutes");
        }
    }

    /// <summary>A tour that misses a window would give too good a figure.</summary>
    static void RunTour(WindowTour tour, Action<float> runFrame)
    {
        tour.Run(runFrame);
        foreach (var fault in tour.Faults)
            if (fault.StartsWith("The tour never opens"))
                throw new InvalidOperationException(fault);
    }

    static void Tell(string when)
    {
        // Software drawing frees textures only when it draws again, as it does all the time in a player's window. Then another thread returns their
        // memory.
        for (var i = 0; i < LastFrames; i++)
        {
            Drawing.Touch();
            Draw();
        }
        Thread.Sleep(ReturnMilliseconds);
        Console.WriteLine($"Memory {when} {Environment.WorkingSet >> 20} MB");
    }

    static void Draw()
    {
        Drawing.OnlyForScreenshots = false;
        Play.Frames(1);
        Drawing.OnlyForScreenshots = true;
    }

    static void Frame(float delta)
    {
        FrameTime.TargetRate = AnyRate;
        window.FrameLength = delta;
        window.Frames(1);
    }
}
