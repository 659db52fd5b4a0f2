using System.Diagnostics;
using System.Threading;

namespace Cloverfold.Tests;

/// <summary>The real game is killed again and again, at any moment, and starts with what it saved last.</summary>
public class KillTests
{
    const string loaded = "LOADED ", saved = "SAVED ";

    /// <summary>For a longer test, set more kills: <c>CLOVERFOLD_KILLS=5000 ./test KilledGame</c>.</summary>
    static readonly int kills = int.Parse(Environment.GetEnvironmentVariable("CLOVERFOLD_KILLS") ?? "120");

    int left = kills;

    [Fact]
    public async Task A_killed_game_loses_nothing_that_was_saved()
    {
        var runs = new Task[Environment.ProcessorCount];
        for (var i = 0; i < runs.Length; i++)
        {
            var random = new Random(i);
            runs[i] = Task.Run(() => KillAgainAndAgain(random));
        }
        await Task.WhenAll(runs);
    }

    /// <summary>The process that gets killed. If it is left alone, it ends after some saves.</summary>
    [PlayTest(WithGameContent = true)]
    public void The_game_saves_in_every_frame()
    {
        while (!Player.Current.IsLoaded)
            Play.Frames(1);
        var coins = Purse.Current.Coins;
        Console.WriteLine(loaded + coins);
        for (var i = 1; i <= 300; i++)
        {
            Purse.Current.Coins = coins + i;
            PlayerPrefs.SetInt("coins", coins + i);
            Player.Current.Save(true);
            Console.WriteLine(saved + (coins + i));
            Play.Frames(1);
        }
        Assert.Equal(coins + 300, JsonObject.FromJson(Player.GetLastLoadedProfile()[Purse.NameShort]).Get<int>("coins"));
    }

    void KillAgainAndAgain(Random random)
    {
        var data = Directory.CreateTempSubdirectory("cloverfold-kill").FullName;
        try
        {
            for (var last = 0; Interlocked.Decrement(ref left) >= 0;)
                last = KillOnce(data, last, random);
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    /// <summary>Starts the game, which must have the last saved number, and kills it somewhere between its start and its hundredth save.</summary>
    static int KillOnce(string data, int last, Random random)
    {
        using var game = PlayTestProcess.Start(typeof(KillTests).GetMethod(nameof(The_game_saves_in_every_frame))!, 0, data);
        var errors = game.StandardError.ReadToEndAsync();
        // One kill in four happens during the load, while the game rotates its copies.
        var afterLoad = random.Next(4) > 0;
        using var killer = new Timer(_ => game.Kill(), null, afterLoad ? Timeout.Infinite : random.Next(100, 600), Timeout.Infinite);
        var log = "";
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(loaded))
            {
                // The save that was under way may have come through or not.
                var coins = int.Parse(line[loaded.Length..]);
                Assert.InRange(coins, last, last + 1);
                last = coins;
                if (afterLoad)
                    killer.Change(random.Next(0, 100), Timeout.Infinite);
            }
            else if (line.StartsWith(saved))
                last = int.Parse(line[saved.Length..]);
            else
                log += line + "\n";
        }
        game.WaitForExit();
        Assert.True(errors.Result.Length == 0, $"After {last} saves: {errors.Result}{log}");
        return last;
    }
}
