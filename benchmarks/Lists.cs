using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>A list of 5,000 goods that scrolls by ten pixels per frame.</summary>
static class Lists
{
    [Figure("frame of a list of 5,000 goods that scrolls", 1, "ms")]
    static double Frame() => Times()[500];

    [Figure("slowest frame in a hundred of a list that scrolls", 3, "ms")]
    static double SlowFrame() => Times()[990];

    /// <summary>The texts of a row that comes into view get new meshes. That is too little garbage for a player to notice.</summary>
    [Figure("bytes allocated in the frame of a list that scrolls, once every good has been seen", 300, "B")]
    static double Bytes()
    {
        var list = Open();
        for (int i = 0; i < 4000; i++)
            Scroll(list);
        return Allocated.ByRun(1000, () => Scroll(list));
    }

    /// <summary>Returns the times of the first 1,000 frames, sorted from the fastest.</summary>
    static double[] Times()
    {
        var list = Open();
        var times = new double[1000];
        for (int i = 0; i < times.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Scroll(list);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times;
    }

    static ScrollView Open()
    {
        Drawing.Device = new BlindDevice();
        SceneStore.Load("goods", additive: false);
        for (int i = 0; i < 30; i++)
            GameLoop.Frame(0.016f);
        return SceneObject.First<PooledScrollPanel>().Scroller;
    }

    static void Scroll(ScrollView list)
    {
        list.Content.AnchoredPosition += new Vector2(0, 10);
        GameLoop.Frame(0.016f);
    }
}
