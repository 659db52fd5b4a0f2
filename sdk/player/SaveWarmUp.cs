namespace Vantor.SDK;

/// <summary>
/// Code is slow until it has run a few dozen times, so the first save would briefly freeze the game. After the load, this class
/// repeatedly writes a small profile in the background and discards the result.
/// </summary>
static class SaveWarmUp
{
    const int rounds = 40, waitMs = 200, pauseMs = 10;

    public static void Begin(Player player)
    {
        if (!StartWarmUp.PreparesCode)
            return;
        // This runs the code of every component once, while the start-up screen still covers the game.
        player.SaveProfileTo([]);
        // The garbage of the load is collected now, not during the first save, and its memory goes back to the system.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Task.Run(Run);
    }

    static async Task Run()
    {
        // The delay lets other work that starts now run first.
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
