using System.Diagnostics;

namespace Cloverfold.Bench;

static class Shop
{
    /// <summary>The median of several openings of the longest tab, each with its first frame.</summary>
    [Figure("opening the shop again, without drawing", 10, "ms")]
    static double Open()
    {
        App.Window = new HeadlessWindow();
        Drawing.Device = new BlindDevice();
        SceneStore.Load("valley");
        Frames(150);
        Player.Current.level = 30;
        var times = new double[9];
        for (var i = 0; i < times.Length; i++)
        {
            var start = Stopwatch.GetTimestamp();
            ShopWindow.Show(EntityDatabase.Get("bakery"));
            Frames(1);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            ShopWindow.instance.Close();
            Frames(30);
        }
        Array.Sort(times);
        return times[times.Length / 2];
    }

    static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            GameLoop.Frame(1 / 60f);
    }
}
