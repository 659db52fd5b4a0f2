/*
 * Measures frames, layout and allocations of an interface that is built in code. Build makes the
 * screen, keeps its 300 visible labels in texts and times frames with a given change; Bubbles and
 * LaidOutList set up scenes of their own. Middle repeats Measure, which makes a change and then
 * runs one game frame. Figures that ignore the result of Build still need its scene and its
 * warm-up.
 */
using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>A screen with 100 closed and 3 open windows, which show 300 texts and 500 pictures.</summary>
static class Interface
{
    static readonly List<Text> texts = [];
    /// <summary>
    /// MoveWorld shifts this object, so Build or Bubbles must have set it before.
    /// </summary>
    static SceneObject mover;

    [Figure("frame of a still interface", 0.3, "ms")]
    static double StillFrame() => Build(() => { });

    [Figure("frame of a still interface while the world moves", 0.3, "ms")]
    static double StillFrameInMovingWorld() => Build(MoveWorld);

    [Figure("bytes allocated in a still interface's frame", 0, "B")]
    static double StillBytes()
    {
        // Build has run frames for over a second when it returns, so one-time allocations are past
        // before the bytes are counted.
        Build(MoveWorld);
        return Allocated.ByRun(100, static () =>
        {
            MoveWorld();
            GameLoop.Frame(0.016f);
        });
    }

    /// <summary>The extra cost compared with a frame in which only the world moves.</summary>
    [Figure("one changed text", 0.05, "ms")]
    static double ChangedText()
    {
        // Neighbours in this list differ, as do the last and the first, so each frame gets a new
        // text.
        string[] numbers = ["1200", "1201", "1302", "1403", "999"];
        int count = 0;
        Build(MoveWorld);
        double changed = Middle(() =>
        {
            MoveWorld();
            // Texts 100 to 199 belong to the second of the open windows, so this one is visible.
            texts[150].text = numbers[count++ % numbers.Length];
        });
        return changed - Middle(MoveWorld);
    }

    [Figure("frame of 300 bubbles in a moving world", 0.3, "ms")]
    static double Bubbles()
    {
        Drawing.Device = new BlindDevice();
        mover = new SceneObject("mover", typeof(SpritePainter));
        var camera = new SceneObject("camera").Add<Camera>();
        (camera.Orthographic, camera.Size) = (true, 30);
        camera.Transform.Position = new Vector3(0, 0, -100);
        for (int i = 0; i < 300; i++)
        {
            var house = new SceneObject("house");
            // The houses form 20 columns and 15 rows: number 299 stands at x 18, y 13.
            house.Transform.Position = new Vector3(i % 20 * 2 - 20, i / 20 * 2 - 15, 0);
            var bubble = new SceneObject("bubble").Add<Canvas>();
            bubble.Mode = CanvasMode.World;
            bubble.Transform.SetParent(house.Transform, false);
            bubble.Transform.LocalScale = new Vector3(0.01f);
            var ground = Picture(bubble.Transform, 0, 0, 150, 100);
            Picture(ground.Transform, 0, 0, 60, 60);
            Label(ground.Transform, 0, -30, 100, 30);
        }
        return Middle(MoveWorld);
    }

    /// <summary>Opened for the second time, with its first frame.</summary>
    [Figure("window of 270 parts opened again, before drawing", 3, "ms")]
    static double OpenedWindow()
    {
        Build(MoveWorld);
        // The way up leads from the last label through its cell to its window, which Build left
        // open.
        var window = texts[^1].Transform.Parent.Parent.SceneObject;
        return Median.Of(200, () =>
        {
            // Closing has a frame of its own outside Measure, so that only the opening and its
            // first frame are timed.
            window.SetActive(false);
            GameLoop.Frame(0.016f);
            return Measure(() => window.SetActive(true));
        });
    }

    [Figure("list of 200 rows laid out anew", 1, "ms")]
    static double LaidOutList()
    {
        var canvas = new SceneObject("canvas").Add<Canvas>();
        var list = Add(canvas.Transform, 0, 0, 400, 0);
        var column = list.Add<ColumnLayout>();
        list.Add<SizeFitter>().Height = true;
        for (int i = 0; i < 200; i++)
        {
            var row = Add(list.Transform, 0, 0, 400, 60);
            var cells = row.Add<RowLayout>();
            cells.Spacing = 4;
            Picture(row.Transform, 0, 0, 50, 50);
            Label(row.Transform, 0, 0, 0, 50).SceneObject.Add<LayoutItem>().flexibleWidth = 1;
            Picture(row.Transform, 0, 0, 50, 50);
        }
        // This only warms up; its result is not used.
        Middle(() => { });
        int run = 0;
        return Median.Of(200, () =>
        {
            // The padding alternates between 0 and 1, and the first row's height goes through 60,
            // 61 and 62. Each run thus differs from the one before and leaves a layout to rebuild.
            // Both are set before the watch starts.
            column.Padding = new(0, 0, 0, run % 2);
            ((RectTransform)list.Transform.Child(0)).SizeDelta = new(400, 60 + run++ % 3);
            var watch = Stopwatch.StartNew();
            Layout.RebuildNow();
            return watch.Elapsed.TotalMilliseconds;
        });
    }

    static double Build(Action change)
    {
        Drawing.Device = new BlindDevice();
        mover = new SceneObject("mover", typeof(SpritePainter));
        var camera = new SceneObject("camera").Add<Camera>();
        var canvas = new SceneObject("canvas").Add<Canvas>();
        (canvas.Mode, canvas.WorldCamera) = (CanvasMode.Camera, camera);
        // A window consists of its ground, 100 cells, 100 labels and 67 smaller pictures, 268
        // parts in all. The three open ones show 300 texts and 504 pictures.
        for (int i = 0; i < 103; i++)
        {
            // Windows 100, 101 and 102, the open ones, get the x positions 0, 400 and -400, so at
            // a width of 390 they do not overlap.
            var window = Picture(canvas.Transform, i % 3 * 400 - 400, 0, 390, 700).SceneObject;
            for (int k = 0; k < 100; k++)
            {
                var cell = Picture(window.Transform, k % 10 * 38 - 170, k / 10 * 68 - 310, 36, 60);
                texts.Add(Label(cell.Transform, 0, -20, 36, 20));
                if (k % 3 < 2)
                    Picture(cell.Transform, 0, 10, 30, 30);
            }
            if (i < 100)
                window.SetActive(false);
        }
        // The 10,300 labels were added window by window, so the last 300 are those of the open
        // windows.
        texts.RemoveRange(0, texts.Count - 300);
        return Middle(change);
    }

    static void MoveWorld() => mover.Transform.LocalPosition += new Vector3(0.001f, 0, 0);

    /// <summary>Returns the median time of many frames in milliseconds, after the JIT compiler has warmed up.</summary>
    static double Middle(Action change)
    {
        // The warm-up is bounded by time, not by a count, so quick frames run more often before
        // the 1,000 that are measured.
        var warmUp = Stopwatch.StartNew();
        while (warmUp.Elapsed.TotalSeconds < 1)
            Measure(change);
        return Median.Of(1000, () => Measure(change));
    }

    static double Measure(Action change)
    {
        // The change lies within the time, so its own cost counts along with the frame's.
        var watch = Stopwatch.StartNew();
        change();
        GameLoop.Frame(0.016f);
        return watch.Elapsed.TotalMilliseconds;
    }

    static readonly Sprite sprite = Sprite.Create(Texture.Create(64, 64), new Rect(0, 0, 64, 64), new Vector2(0.5f), 100, new Vector4(16));

    static SceneObject Add(Transform parent, float x, float y, float width, float height)
    {
        var area = (RectTransform)new SceneObject("part", typeof(RectTransform)).Transform;
        area.SetParent(parent, false);
        (area.AnchoredPosition, area.SizeDelta) = (new(x, y), new(width, height));
        return area.SceneObject;
    }

    static Image Picture(Transform parent, float x, float y, float width, float height)
    {
        var image = Add(parent, x, y, width, height).Add<Image>();
        (image.Sprite, image.Mode) = (sprite, ImageMode.Sliced);
        return image;
    }

    static Text Label(Transform parent, float x, float y, float width, float height)
    {
        var text = Add(parent, x, y, width, height).Add<Text>();
        (text.text, text.FontSize) = ("1234", 18);
        return text;
    }
}
