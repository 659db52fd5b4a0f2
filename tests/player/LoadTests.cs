/*
 * Plays the loading of profiles by Player: the order of its events, faults in listeners, unknown
 * or damaged entries, old versions and a friend's profile. A profile is a dictionary of strings,
 * kept in PlayerPrefs under data_0. Most tests start a player from a handmade one, save or
 * restart, and then compare Player and Purse with what went in. A load takes several frames, so a
 * test that calls Load has to let some pass before it looks.
 */
namespace Cloverfold.Tests;

public class LoadTests
{
    readonly List<string> log = [];

    [PlayTest]
    public void Everything_hears_of_a_load_in_order_a_frame_apart()
    {
        // The load waits for the task a preload listener returns, so this holds it in its first
        // phase until the test lets go.
        var early = new TaskCompletionSource();
        Player.OnPreload += (_, profile) =>
        {
            Note($"preload {profile.Count}");
            return early.Task;
        };
        // A listener that throws here must not stop the load, nor the listeners after it.
        Player.OnPreload += (_, _) => throw new InvalidOperationException("no content");
        Player.OnUnload += _ => Note("unload");
        Player.OnBeforeLoad += (_, first) => Note($"before {first}");
        PlayerData.SerializationSubscribe<JsonObject>("early", null, (_, _) => Note("early section"), PlayerData.Pass.Early);
        PlayerData.SerializationSubscribe<JsonObject>("late", null, (_, _) => Note("section"));
        Player.OnLoaded += (_, first) => Note($"loaded {first}");
        Player.OnAfterLoaded += (player, _) => Note($"after {player.LoadingPhase}");
        Player.OnVersionChanged += (player, saved) => Note($"was {saved} {player.LoadingPhase}");
        Player.OnLoadFinished += (_, _) => Note("finished");
        var player = new SceneObject("Player").Add<Player>();
        Play.Frames(5);
        Assert.Equal(["1: preload 0"], log);
        early.SetResult();
        Play.Frames(8);
        // There is no unload line, as nothing was loaded before. Both sections are read in frame
        // 7, the early pass first, and each later event has a frame of its own.
        Assert.Equal(["1: preload 0", "6: before True", "7: early section", "7: section", "8: loaded True", "9: after AfterLoad", "10: finished"], log);

        log.Clear();
        var begin = FrameTime.Count;
        player.Load(new() { ["ver"] = "0.1", ["lvl"] = "4" });
        Play.Frames(8);
        Assert.Equal(["preload 2", "unload", "before False"], log.ConvertAll(line => line.Split(": ")[1])[..3]);
        // The preload task is already complete, so nothing holds up this load and it finishes four
        // frames after the call.
        Assert.Equal($"{begin + 4}: finished", log[^1]);
        Assert.DoesNotContain("was", string.Concat(log));

        void Note(string what) => log.Add($"{FrameTime.Count}: {what}");
    }

    [PlayTest]
    public void A_fault_during_the_load_is_named_and_keeps_the_stored_game_safe()
    {
        StartPlayer(new() { ["sver"] = "2", ["lvl"] = "7", ["purse"] = """{"coins":5}""" });
        EngineLog.Written += (text, _, level) => log.Add($"{level}: {text}");
        Player.OnLoaded += BrokenListener;
        // This listener stays subscribed to the end, so the last Load has to succeed in spite of
        // it.
        Player.OnUnload += _ => throw new InvalidOperationException("left");
        Messages.OnDialogRequested += (title, _, _, _, _, _) => log.Add("Told: " + title);
        var stored = PlayerPrefs.GetString("data_0");
        var player = Restart();
        // The level is already 7 because OnLoaded comes after the sections are read; the load
        // counts as failed all the same.
        Assert.Equal((Player.LoadPhase.Failed, 7), (player.LoadingPhase, player.level));
        Assert.StartsWith("OnLoaded: \n", player.LastLoadError);
        Assert.Contains(log, line => line.StartsWith("Error: ") && line.Contains(nameof(BrokenListener)));
        Assert.Contains(log, line => line.StartsWith("Told: "));

        // If either save below got through, even the forced one, these 0 coins would replace the
        // stored 5.
        Purse.Current.Coins = 0;
        player.Save(true);
        player.SaveComponent(Purse.Current);
        Assert.StartsWith("Error: Can't save. There were errors during loading:\nOnLoaded", log[^1]);
        Assert.Equal(stored, PlayerPrefs.GetString("data_0"));

        // With the listener gone, a new load clears the failure and brings back the 5 coins.
        Player.OnLoaded -= BrokenListener;
        player.Load();
        Play.Frames(8);
        Assert.Equal((true, 5), (player.Loaded, Purse.Current.Coins));

        static void BrokenListener(Player player, bool first) => throw new InvalidOperationException("lost");
    }

    [PlayTest]
    public void What_this_version_does_not_know_is_kept()
    {
        StartPlayer(new()
        {
            ["sver"] = "2", ["lvl"] = "7", ["ver"] = "99.0", ["moon"] = """{"base":3}""", ["purse"] = "{\"coins\":",
            ["cdt"] = """{"rockets":{"fuel":[1,2.5,null]}}""", ["cdt_moon"] = """{"dust":1}""",
        });
        Purse.Current.Coins = 1;
        Player.Current.Save(true);
        Restart();
        var profile = Player.GetLastLoadedProfile();
        // Sections without a reader come back character for character.
        Assert.Equal("""{"base":3}""", profile["moon"]);
        Assert.Equal("""{"dust":1}""", profile["cdt_moon"]);
        // The expected text leaves out the last brace, so other entries may follow the unknown
        // one.
        Assert.Contains("""{"rockets":{"fuel":[1,2.5,null]}""", profile["cdt"]);
        // A truncated document is replaced by the new state and kept beside it.
        Assert.Equal(("""{"coins":1}""", "{\"coins\":"), (profile["purse"], profile["unread_purse"]));
    }

    /// <summary>
    /// Only the first row loses its profile: level 3 with an older version starts again at level 1.
    /// Level 4 is enough to keep it, and so is a version that is newer than 1.0 or can't be read.
    /// </summary>
    [PlayTest]
    [InlineData("3", "0.1", 1, true)]
    [InlineData("4", "0.1", 4, false)]
    [InlineData("3", "99.1", 3, false)]
    [InlineData("3", "broken", 3, false)]
    public void An_update_discards_profiles_of_beginners_only(string level, string version, int expected, bool isNew)
    {
        // The load compares versions, so this has to be set before the player starts.
        App.Version = "1.0";
        var player = StartPlayer(new() { ["sver"] = "2", ["lvl"] = level, ["ver"] = version });
        Assert.Equal((expected, isNew, true), (player.level, player.IsNewProfile, player.Loaded));
    }

    [PlayTest]
    [InlineData("smeta", """{"purse":7}""")]
    [InlineData("smeta", """{"purse":0}""")]
    [InlineData("sver", "x")]
    [InlineData("sver", "0")]
    [InlineData("lvl", "x")]
    [InlineData("lvl", "1000000")]
    public void An_impossible_number_hides_nothing_that_was_saved(string key, string damaged)
    {
        // The level table of the game knows the highest level.
        Content.Open("settings/PlayerExperience.yaml", "!PlayerExperience {}");
        // Purse has two entries: "purse" holds its coins, and "purse_" what belongs to the scene.
        var player = StartPlayer(new() { ["sver"] = "2", ["smeta"] = """{"purse":1}""", ["lvl"] = "30", ["purse"] = """{"coins":5}""", ["purse_"] = """{"found":3}""" });
        player.Save(true);
        Restart();
        // A copy is damaged, because Save writes into the dictionary that GetLastLoadedProfile
        // returns.
        var profile = new Dictionary<string, string>(Player.GetLastLoadedProfile()) { [key] = damaged };
        // Written past Player.Save but with the usual password, so the profile can be read and
        // only the one value is wrong.
        PlayerProfileLocal.SaveToPrefs(profile, PlayerProfile.GetPassword(Player.Sole), "data_0");
        player = Restart();
        Assert.Equal((30, 5, 3), (player.level, Purse.Current.Coins, Purse.Current.Found));
    }

    /// <summary>
    /// Each row names an entry, a piece of its text and the damaged text that replaces it.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData("cdt", "\"uns\":[]", "\"uns\":[1e300]")]
    [InlineData("qm_valley", "\"s\":[{\"s\":", "\"s\":[{\"s\":9")]
    [InlineData("smeta", "\"en\":1", "\"en\":7")]
    [InlineData("smeta", "\"en\":1", "\"en\":2")]
    [InlineData("it", "\"c\":\"14\"", "\"c\":\"1e300\"")]
    public void A_damaged_number_stops_no_load_and_gives_nothing_away(string key, string text, string damaged)
    {
        Farm.Open(level: 8);
        Story.Begin("first-cargo");
        Valley.Create("cottage");
        // Tops the wheat up to exactly 14, the count that the last row looks for.
        Farm.Give("wheat", 14 - Farm.Owned("wheat"));
        Valley.Reload();
        Play.Wait(3);
        Player.Current.Save(true);
        var (coins, gems, quests, cottages) = (Farm.Owned("coin"), Farm.Owned("gem"), Completed(), Valley.All("cottage").Count);
        var profile = new Dictionary<string, string>(Player.GetLastLoadedProfile());
        // Replace changes nothing when the text is missing, and the test would then pass without
        // any damage.
        Assert.Contains(text, profile[key]);
        profile[key] = profile[key].Replace(text, damaged);
        Valley.WaitForEntities(() => Player.Current.Load(profile));
        Play.Wait(3);
        Assert.Equal((coins, gems, quests, cottages), (Farm.Owned("coin"), Farm.Owned("gem"), Completed(), Valley.All("cottage").Count));
        // The damaged count may cost the player wheat, but must not yield more than the 14 owned
        // before.
        Assert.InRange(Farm.Owned("wheat"), 0, 14);

        static int Completed() => new List<QuestData>(WholeStory.Quests).FindAll(QuestManager.Current.IsComplete).Count;
    }

    [PlayTest]
    public void A_friends_profile_is_shown_beside_the_players_own()
    {
        var own = StartPlayer(new() { ["sver"] = "2", ["lvl"] = "7", ["purse"] = """{"coins":5}""" });
        var stored = PlayerPrefs.GetString("data_0");
        var friend = Player.Create();
        friend.Load(new() { ["sver"] = "2", ["lvl"] = "30", ["purse"] = """{"coins":900}""" });
        Play.Frames(8);
        // Active is the profile on show and Current stays the player's own; Purse follows the same
        // split.
        Assert.Equal((friend, own), (Player.Active, Player.Current));
        Assert.Equal((900, 5), (Purse.Active.Coins, Purse.Current.Coins));
        friend.Save(true);
        Purse.Current.Coins = 0;
        own.Save(true);
        // While the friend is shown, neither forced save reaches the own profile: not the friend's
        // 900 coins, nor the 0 set above.
        Assert.Equal("""{"coins":5}""", Player.GetLastLoadedProfile()["purse"]);

        own.Load();
        Play.Frames(8);
        // Loading the own profile ends the visit: the friend's player is gone, and the coins are
        // the stored 5 again.
        Assert.True(friend == null);
        Assert.Equal((own, 5), (Player.Active, Purse.Active.Coins));
    }
}
