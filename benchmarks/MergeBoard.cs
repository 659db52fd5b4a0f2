using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>The attic with a full board.</summary>
static class MergeBoard
{
    static UIMerge Window => WindowBase.GetElement<UIMerge>();

    [Figure("full merge board opened, its longest frame, drawing apart", 15, "ms")]
    static double Open()
    {
        var attic = Prepare();
        var times = new List<double>();
        for (var i = 0; i < 7; i++)
        {
            var watch = Stopwatch.StartNew();
            Window.Open(attic);
            var longest = 0d;
            while (!Window.UIBoard.IsInited)
            {
                Frame();
                longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds);
                watch.Restart();
            }
            times.Add(longest);
            Window.CloseNow();
            Frame();
        }
        times.Sort();
        return times[times.Count / 2];
    }

    /// <summary>What the frame costs more than one of the valley alone.</summary>
    [Figure("frame with a dragged piece, beyond the valley's", 0.3, "ms")]
    static double Drag()
    {
        var attic = Prepare();
        Enter(attic);
        var view = Window.UIBoard.ViewOf(attic.Board.GetItem(new Int2(0, 0)));
        var start = SimulatedPlayer.PlaceOf(view.SceneObject);
        var pointer = new PointerEvent(start);
        var piece = view.Mover.DraggableObject;
        piece.OnBeginDrag(pointer);
        var steps = 0;
        var dragging = Fastest.Run(2000, () =>
        {
            pointer.Position = start + new Vector2(7, -9) * (steps++ % 50);
            piece.OnDrag(pointer);
            Frame();
        });
        Window.CloseNow();
        return 1000 * (dragging - Fastest.Run(2000, Frame));
    }

    /// <summary>The valley behind the board allocates now and then, so the least of several frames counts.</summary>
    [Figure("bytes allocated by a resting merge board between ticks", 0, "B")]
    static double Rest()
    {
        Enter(Prepare());
        var least = long.MaxValue;
        for (var i = 0; i < 30; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < 10; frame++)
                Frame();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    static void Frame() => GameLoop.Frame(Valley.delta);

    static MergeContext Prepare()
    {
        Valley.Open(new BlindDevice());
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
