/*
 * Measures what many scene objects cost: the bytes and the time of frames whose components do
 * nothing, and the time of cloning a small hierarchy. Each figure builds its own objects first and
 * then repeats the measured step.
 */
using System.Diagnostics;

namespace Cloverfold.Bench;

static class Objects
{
    const float Frame = 1 / 60f;

    /// <summary>
    /// The override is there but does nothing, so a frame measures the calls and not their work.
    /// </summary>
    class Empty : SceneComponent
    {
        protected override void EveryFrame() { }
    }

    class Cell : SceneComponent
    {
        public string Title = "cell";
        public Image Icon;
        public SceneObject[] Marks;
    }

    [Figure("bytes allocated by an idle frame, 2,000 objects", 0, "bytes")]
    static double IdleAllocation()
    {
        for (int i = 0; i < 2000; i++)
            new SceneObject("idle", typeof(Empty));
        for (int i = 0; i < 200; i++)
            GameLoop.Frame(Frame);
        return Allocated.ByRun(100, static () => GameLoop.Frame(Frame));
    }

    [Figure("frame of 10,000 components with an empty EveryFrame", 0.5, "ms")]
    static double EmptyFrames()
    {
        for (int i = 0; i < 10000; i++)
            new SceneObject("empty", typeof(Empty));
        return Median.Run(200, () => GameLoop.Frame(Frame)) * 1000;
    }

    [Figure("cloning a list cell of 12 objects", 50, "µs")]
    static double CloneCell()
    {
        var canvas = new SceneObject("canvas", typeof(Canvas)).Transform;
        var cell = new SceneObject("cell", typeof(Image), typeof(Cell));
        // The template is inactive and its clones are asked to be active, so switching them on is
        // part of the time.
        cell.SetActive(false);
        var marks = new SceneObject[11];
        for (int i = 0; i < marks.Length; i++)
        {
            marks[i] = new SceneObject("mark", typeof(Image));
            marks[i].Transform.Parent = cell.Transform;
        }
        cell.Get<Cell>().Icon = marks[3].Get<Image>();
        cell.Get<Cell>().Marks = marks;

        const int Cells = 50;
        // Clear runs untimed after each Fill, so the next one starts with an empty canvas. A run
        // of 2.5 ms gives 50 µs per cell.
        return Median.Run(100, Fill, Clear) / Cells * 1e6;

        void Fill()
        {
            for (int i = 0; i < Cells; i++)
                cell.Clone(canvas, active: true);
        }

        void Clear()
        {
            // The loop relies on DestroyNow taking the child away at once; a delayed removal would
            // leave ChildCount unchanged.
            while (canvas.ChildCount > 0)
                EngineObject.DestroyNow(canvas.Child(canvas.ChildCount - 1).SceneObject);
        }
    }
}
