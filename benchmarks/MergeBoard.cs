using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>The attic with a full board.</summary>
static class MergeBoard
{
    // The meshes of the interface are built in the layout phase, directly after this order.
    const int BeforeMeshes = 9;

    // It stands still while meshes are built and cameras draw.
    static readonly Stopwatch watch = new();

    static UIMerge Window => WindowBase.GetElement<UIMerge>();

    /// <summary>Each frame of the opening counts with its median over several openings.</summary>
    [Figure("full merge board opened again, all its frames together, drawing apart", 15, "ms")]
    static double Open()
    {
        var attic = Prepare();
        var openings = new List<List<double>>();
        for (var i = 0; i < 15; i++)
        {
            openings.Add(TimeOpening(attic));
            Window.CloseNow();
            Frame();
        }
        var sum = 0d;
        for (var frame = 0; frame < openings[0].Count; frame++)
            sum += Median.Of(openings.ConvertAll(times => times[frame]));
        return sum;
    }

    /// <summary>The first opening of a session also builds the views and compiles their code. One such frame is not noticed while a window appears.</summary>
    [Figure("full merge board opened for the first time, its longest frame, drawing apart", 25, "ms")]
    static double OpenFirst()
    {
        var attic = Prepare();
        // A player needs some seconds to get there, in which the load's garbage is collected.
        for (var i = 0; i < 180; i++)
        {
            Frame();
            System.Threading.Thread.Sleep(16);
        }
        return System.Linq.Enumerable.Max(TimeOpening(attic));
    }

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
            watch.Restart();
            pointer.Position = start + new Vector2(7, -9) * (step % 50);
            piece.OnDrag(pointer);
            Frame();
            times.Add(watch.Elapsed.TotalMilliseconds);
        }
        return Median.Of(times);
    }

    /// <summary>The sum of ten seconds of frames, as the median of several such stretches. The valley's wildlife allocates now and then, so it is switched off.</summary>
    [Figure("bytes allocated by a resting merge board between ticks", 0, "B")]
    static double Rest()
    {
        Enter(Prepare());
        SceneObject.AtPath("Life").SetActive(false);
        return Median.Of(9, static () => BytesBetweenTicks());
    }

    static long BytesBetweenTicks()
    {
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

    /// <summary>The milliseconds of each frame, from the call that opens the window until every piece has its view.</summary>
    static List<double> TimeOpening(MergeContext attic)
    {
        var times = new List<double>();
        watch.Restart();
        Window.Open(attic);
        while (!Window.UIBoard.IsInited)
        {
            Frame();
            times.Add(watch.Elapsed.TotalMilliseconds);
            watch.Restart();
        }
        return times;
    }

    static void Frame() => GameLoop.Frame(Valley.delta);

    static MergeContext Prepare()
    {
        Valley.Open(new BlindDevice());
        GameLoop.Add(FramePhase.Layout, BeforeMeshes, watch.Stop);
        GameLoop.Add(FramePhase.Drawing, int.MaxValue, watch.Start);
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
