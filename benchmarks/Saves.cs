using System.Diagnostics;
using System.Globalization;
using System.IO;

namespace Cloverfold.Bench;

/// <summary>A saved game of 1 MB, as each new start of the game finds it.</summary>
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

    [Figure("loading a saved game of 1 MB", 150, "ms")]
    static double Load()
    {
        MakeSave();
        var start = Stopwatch.GetTimestamp();
        StartPlayer();
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return Ledger.Current.Rows.Count > 0 ? time : double.NaN;
    }

    /// <summary>One second after the load, when a player may do the first thing worth saving.</summary>
    [Figure("the first save of a game of 1 MB", 30, "ms")]
    static double FirstSave()
    {
        MakeSave();
        StartPlayer();
        for (var i = 0; i < 60; i++)
        {
            GameLoop.Frame(1 / 60f);
            System.Threading.Thread.Sleep(16);
        }
        return SaveOnce();
    }

    [Figure("saving a game of 1 MB", 30, "ms")]
    static double Save()
    {
        MakeSave();
        StartPlayer();
        var times = new double[30];
        for (var i = 0; i < times.Length; i++)
            times[i] = SaveOnce();
        Array.Sort(times);
        return times[times.Length / 2];
    }

    static double SaveOnce()
    {
        ((JsonObject)Ledger.Current.Rows["0"])["saved"] = Guid.NewGuid().ToString();
        var start = Stopwatch.GetTimestamp();
        Player.Current.Save(true);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static void StartPlayer()
    {
        new SceneObject("Player").Add<Player>();
        var isDone = Player.OnLoadFinishedAsync();
        while (!isDone.IsCompleted)
            GameLoop.Frame(1 / 60f);
    }

    /// <summary>Another process makes it: this one shall be as cold as at a start.</summary>
    static void MakeSave()
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { ArgumentList = { "--measure", typeof(Saves).FullName!, nameof(Write) } };
        start.Environment[folderVariable] = Preferences.Location;
        Process.Start(start)!.WaitForExit();
    }

    static double Write()
    {
        Preferences.Location = Environment.GetEnvironmentVariable(folderVariable)!;
        StartPlayer();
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
