using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>The attic with a full board.</summary>
static class MergeBoard
{
    static UIMerge Window => WindowBase.GetElement<UIMerge>();

    [Figure("full merge board opened, all its frames together, drawing apart", 15, "ms")]
    static double Open()
    {
        var attic = Prepare();
        var times = new List<double>();
        for (var i = 0; i < 15; i++)
        {
            times.Add(TimeOpening(attic).Sum);
            Window.CloseNow();
            Frame();
        }
        return Median(times);
    }

    /// <summary>The first opening of a session also builds the views and compiles their code.</summary>
    [Figure("full merge board opened for the first time, its longest frame, drawing apart", 15, "ms")]
    static double OpenFirst() => TimeOpening(Prepare()).Longest;

    [Figure("frame of the merge board with a dragged piece, drawing apart", 0.3, "ms")]
    static double Drag()
    {
        var attic = Prepare();
        Enter(attic);
        var view = Window.UIBoard.ViewOf(attic.Board.GetItem(new Int2(0, 0)));
        var start = SimulatedPlayer.PlaceOf(view.SceneObject);
        var pointer = new PointerEvent(start);
        var piece = view.Mover.DraggableObject;
        piece.OnBeginDrag(pointer);
        var times = new List<double>();
        for (var step = 0; step < 5000; step++)
        {
            var begun = Stopwatch.GetTimestamp();
            pointer.Position = start + new Vector2(7, -9) * (step % 50);
            piece.OnDrag(pointer);
            Frame();
            times.Add(Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
        }
        return Median(times);
    }

    /// <summary>The sum of ten seconds of frames. The valley's animals and scenery allocate now and then, so they are switched off.</summary>
    [Figure("bytes allocated by a resting merge board between ticks", 0, "B")]
    static double Rest()
    {
        Enter(Prepare());
        foreach (var painter in SceneObject.All<SpritePainter>())
        {
            var root = painter.Transform;
            while (root.Parent != null)
                root = root.Parent;
            if (!GUIManager.Instance.Transform.IsChildOf(root))
                root.SceneObject.SetActive(false);
        }
        for (var i = 0; i < 300; i++)
            Frame();
        var bytes = 0L;
        for (var i = 0; i < 600; i++)
        {
            var (before, second) = (GC.GetAllocatedBytesForCurrentThread(), Clocks.time);
            Frame();
            if (Clocks.time == second)
                bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return bytes;
    }

    /// <summary>The milliseconds from the call that opens the window until every piece has its view.</summary>
    static (double Sum, double Longest) TimeOpening(MergeContext attic)
    {
        var (sum, longest) = (0d, 0d);
        var watch = Stopwatch.StartNew();
        Window.Open(attic);
        while (!Window.UIBoard.IsInited)
        {
            Frame();
            sum += watch.Elapsed.TotalMilliseconds;
            longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds);
            watch.Restart();
        }
        return (sum, longest);
    }

    static double Median(List<double> times)
    {
        times.Sort();
        return times[times.Count / 2];
    }

    static void Frame() => GameLoop.Frame(Valley.delta);

    static MergeContext Prepare()
    {
        Valley.Open(null);
        var attic = MergeContext.Current;
        ComponentRepairable.MakeRepaired(attic);
        attic.Board.Clear();
        for (var id = 1; !attic.Board.IsFull; id++)
            attic.Board.Add(ElementDatabase.Get(id % 33 + 1).GetElementCopy());
        return attic;
    }

    static void Enter(MergeContext attic)
    {
        Window.Open(attic);
        for (var i = 0; i < 300; i++)
            Frame();
    }
}
