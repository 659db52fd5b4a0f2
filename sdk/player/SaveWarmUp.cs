using System.Threading;

namespace Vantor.SDK;

/// <summary>
/// Code is slow until it has run some dozen times, and the first save would stop the game for a blink. So a small profile is written again
/// and again, to nowhere, on a thread of its own while the game is loading.
/// </summary>
static class SaveWarmUp
{
    const int rounds = 40, pauseMs = 20;

    public static void Begin() => new Thread(Run) { IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();

    static void Run()
    {
        var rows = new JsonObject();
        for (var i = 0; i < 500; i++)
            rows["row " + i] = new JsonObject { ["id"] = "wheat", ["x"] = i, ["time"] = 63_800_000_000 + i * 7919, ["part"] = i * 0.37, ["on"] = true, ["list"] = new JsonArray { i } };
        for (var i = 0; i < rounds; i++)
        {
            PlayerProfile.EncodeProfile(new() { ["a"] = rows.ToJson(), ["b"] = "" }, "warm");
            Thread.Sleep(pauseMs);
        }
    }
}
