using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>
/// A saved game of 1 MB, as each new start of the game finds it. It is larger than any farm, so it may take longer than the finished one, which
/// has figures of its own.
/// </summary>
static class Saves
{
    const string folderVariable = "CLOVERFOLD_BENCH_SAVES";

    public class Ledger : PlayerStored<Ledger>
    {
        public new const string NameShort = "bench", NameFull = "Ledger";
        public JsonObject Rows = [];

        public override JsonObject Serialize() => Rows;
        public override void Deserialize(JsonObject _data) => Rows = _data ?? [];
    }

    [Figure("loading a saved game of 1 MB", 170, "ms")]
    static double Load() => MedianOfNewProcesses(nameof(LoadOnce));

    [Figure("the first save of a game of 1 MB", 40, "ms")]
    static double FirstSave() => MedianOfNewProcesses(nameof(SaveFirst));

    [Figure("saving a game of 1 MB", 30, "ms")]
    static double Save()
    {
        MakeSave();
        LoadGame();
        return Median.Of(60, SaveOnce);
    }

    /// <summary>The player does something worth saving two seconds after the start.</summary>
    [Figure("finished farm: the first save", 16, "ms")]
    static double FarmFirstSave() => Median.OfNewProcesses(5, SaveFarmOnce, onFinishedFarm: true);

    [Figure("finished farm: a later save", 16, "ms", OnFinishedFarm = true)]
    static double FarmSave()
    {
        SaveFarmOnce();
        return Median.Of(21, SaveFarm);
    }

    static double SaveFarmOnce()
    {
        FinishedFarm.Open(new BlindDevice());
        System.Threading.Thread.Sleep(2000);
        return SaveFarm();
    }

    static double SaveFarm()
    {
        // A profile that has not changed would not be written.
        Clocks.totalTimeInGame++;
        var start = Stopwatch.GetTimestamp();
        Player.Current.Save(true);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static double LoadOnce()
    {
        UseSharedFolder();
        var start = Stopwatch.GetTimestamp();
        LoadGame();
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return Ledger.Current.Rows.Count > 0 ? time : double.NaN;
    }

    /// <summary>One second after the load, when a player may do the first thing worth saving.</summary>
    static double SaveFirst()
    {
        UseSharedFolder();
        LoadGame();
        for (var i = 0; i < 60; i++)
        {
            GameLoop.Frame(1 / 60f);
            System.Threading.Thread.Sleep(16);
        }
        return SaveOnce();
    }

    static double SaveOnce()
    {
        ((JsonObject)Ledger.Current.Rows["0"])["saved"] = Guid.NewGuid().ToString();
        var start = Stopwatch.GetTimestamp();
        Player.Current.Save(true);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>The game's services have a player, whose first frame begins the load.</summary>
    static void LoadGame()
    {
        var isDone = Player.OnLoadFinishedAsync();
        while (!isDone.IsCompleted)
            GameLoop.Frame(1 / 60f);
    }

    /// <summary>Each process is as cold as the game at its start.</summary>
    static double MedianOfNewProcesses(string measure)
    {
        MakeSave();
        return Median.Of(7, () => InNewProcess(measure));
    }

    static void MakeSave()
    {
        InNewProcess(nameof(Write));
        // Setting the location drops the cached values.
        Preferences.Location = Preferences.Location;
    }

    static double InNewProcess(string method)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!)
        {
            ArgumentList = { "--measure", AppFiles.DataFolder, typeof(Saves).FullName!, method },
            RedirectStandardOutput = true,
        };
        start.Environment[folderVariable] = Preferences.Location;
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        return double.Parse(output.AsSpan(output.LastIndexOf(' ')), CultureInfo.InvariantCulture);
    }

    static void UseSharedFolder() => Preferences.Location = Environment.GetEnvironmentVariable(folderVariable)!;

    static double Write()
    {
        UseSharedFolder();
        LoadGame();
        var random = new Random(1);
        var rows = Ledger.Current.Rows;
        for (var length = 0; length < 1_000_000; length += 105)
            rows[rows.Count.ToString(CultureInfo.InvariantCulture)] = new JsonObject
            {
                ["id"] = "building_" + random.Next(300), ["x"] = random.Next(200), ["y"] = random.Next(200), ["lvl"] = random.Next(20),
                ["e"] = 63_800_000_000 + random.Next(), ["c"] = Math.Round(random.NextDouble() * 1000, 2), ["on"] = true,
            };
        Player.Current.Save(true);
        return rows.ToJson().Length;
    }
}
