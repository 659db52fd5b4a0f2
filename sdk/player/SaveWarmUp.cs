namespace Vantor.SDK;

/// <summary>
/// Code is slow until it has run some dozen times, and the first save would stop the game for a blink. So after the load a small profile
/// is written again and again, to nowhere, beside the game.
/// </summary>
static class SaveWarmUp
{
    const int rounds = 40, waitMs = 200, pauseMs = 10;

    public static bool IsEnabled { get; set; } = true;

    public static void Begin()
    {
        if (!IsEnabled)
            return;
        // The garbage of the load is collected now, not during the first save.
        GC.Collect();
        Task.Run(Run);
    }

    static async Task Run()
    {
        // What else begins now comes first.
        await Task.Delay(waitMs);
        var rows = new JsonObject();
        for (var i = 0; i < 500; i++)
            rows["row " + i] = new JsonObject { ["id"] = "wheat", ["time"] = 63_800_000_000 + i * 7919, ["part"] = i * 0.37, ["on"] = true, ["list"] = new JsonArray { i } };
        for (var i = 0; i < rounds; i++)
        {
            PlayerProfile.EncodeProfile(new() { ["a"] = rows.ToJson(), ["b"] = "" }, "warm");
            await Task.Delay(pauseMs);
        }
    }
}
