/*
 * Plays the saving of Player: by timer, on pause and on quit, against blockers and with a
 * component that throws, and also what a save carries over, such as days, names and levels. Tests
 * count saves through events, or restart the player and compare. Time is either played or set
 * through FrameTime.UtcNow, and tests of the timer, pause or quit call StartServices first.
 */
namespace Cloverfold.Tests;

public class SaveTests
{
    [PlayTest]
    public void The_game_is_saved_by_itself()
    {
        StartServices();
        var player = StartPlayer();
        var saved = 0;
        Player.OnSaved += _ => saved++;
        Play.Wait(170);
        Assert.Equal(0, saved);
        // The first save by timer falls between 170 and 181 seconds of play.
        Play.Wait(11);
        Assert.Equal(1, saved);

        GameLoop.Pause(true);
        // Leaving and coming back each save at once, without waiting for the timer.
        Assert.Equal(2, saved);
        GameLoop.Pause(false);
        Assert.Equal(3, saved);
        Play.Wait(175);
        Assert.Equal(3, saved);

        // Changed after the last save, so only Quit can have stored the 8.
        Purse.Current.Coins = 8;
        GameLoop.Quit();
        Preferences.Location = Preferences.Location;
        Dictionary<string, string> profile = [];
        Assert.True(PlayerProfileLocal.LoadFromPrefs(profile, PlayerProfile.GetPassword(Player.Sole), "data_0"));
        Assert.Equal("""{"coins":8}""", profile["purse"]);
    }

    /// <summary>
    /// The limit itself still belongs to the old session: 180 seconds change nothing, 181 begin the
    /// second one.
    /// </summary>
    [PlayTest]
    [InlineData(180, 0)]
    [InlineData(181, 1)]
    public void A_stay_in_the_background_of_three_minutes_begins_a_new_session(int seconds, int sessions)
    {
        StartServices();
        FrameTime.UtcNow = new DateTime(2030, 6, 1, 12, 0, 0);
        var player = StartPlayer();
        var begun = 0;
        Player.OnNewSession += _ => begun++;
        GameLoop.Pause(true);
        FrameTime.UtcNow += TimeSpan.FromSeconds(seconds);
        GameLoop.Pause(false);
        Assert.Equal((sessions, sessions + 1), (begun, player.sessionNumber));
    }

    [PlayTest]
    public void Blockers_refuse_what_is_not_forced()
    {
        var player = StartPlayer();
        var saved = 0;
        player.OnPlayerSaved += _ => saved++;
        // A local function with a name, unlike the lambdas below, can be unsubscribed later.
        Player.CanSave += Tutorial;
        Player.CanSave += (ref bool _) => "";
        Player.CanSave += (ref bool _) => throw new InvalidOperationException("broken blocker");
        player.Save(false);
        player.Save(true);
        // Only the forced save went through.
        Assert.Equal(1, saved);
        Player.CanSave -= Tutorial;
        player.Save(false);
        // The blocker that throws is still subscribed, so an exception does not count as a
        // refusal.
        Assert.Equal(2, saved);

        static string Tutorial(ref bool canSave)
        {
            canSave = false;
            return "tutorial";
        }
    }

    [PlayTest]
    public void The_list_of_blockers_begins_with_the_latest()
    {
        Assert.Equal("", Player.GetSaveBlockerList());
        foreach (var reason in new[] { "first", "", "third" })
            Player.CanSave += (ref bool canSave) => reason;
        // The latest reason comes first and the empty one is left out. Reasons are listed even
        // though none of these blockers touches canSave.
        Assert.Equal("Save Blockers: \nthird\nfirst", Player.GetSaveBlockerList());
    }

    [PlayTest]
    public void A_broken_component_holds_up_no_other()
    {
        var player = StartPlayer(new() { ["sver"] = "2", ["purse"] = """{"coins":5}""" });
        // Fetched before the save, yet it shows level 9 afterwards: the save writes into this same
        // dictionary.
        var profile = Player.GetLastLoadedProfile();
        Purse.Current.Breaks = true;
        player.level = 9;
        player.Save(true);
        // The purse keeps its old section, while the level beside it is still saved.
        Assert.Equal(("""{"coins":5}""", "9"), (profile["purse"], profile["lvl"]));
        Assert.Equal("1", JsonObject.FromJson(profile["smeta"]).Get<string>("purse"));
    }

    /// <summary>
    /// Times are local. From 05:00 to 04:59 is one day, and 23:00 to 04:00 is no new day although
    /// the date changes.
    /// </summary>
    [PlayTest]
    [InlineData("2030-06-01 04:59", "2030-06-01 05:00", true)]
    [InlineData("2030-06-01 05:00", "2030-06-02 04:59", false)]
    [InlineData("2030-06-01 05:00", "2030-06-02 05:00", true)]
    [InlineData("2030-06-01 23:00", "2030-06-02 04:00", false)]
    [InlineData("2030-06-01 23:00", "2030-06-02 06:00", true)]
    public void A_day_begins_at_five(string before, string after, bool isNewDay)
    {
        // With three hours between local time and UTC, 05:00 here is 02:00 UTC, so a day counted
        // in UTC would give wrong results.
        FrameTime.Zone = TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(3), null, null);
        SetTime(before);
        var player = StartPlayer();
        player.Save(true);
        Assert.False(player.IsDateChanged);
        var days = player.DaysPlayed;

        // The day changes while the game is open.
        SetTime(after);
        // IsDateChangedNow follows the clock without a restart.
        Assert.Equal(isNewDay, player.IsDateChangedNow);
        // The day changes while the game is closed.
        player = Restart();
        Assert.Equal((isNewDay, days + (isNewDay ? 1 : 0)), (player.IsDateChanged, player.DaysPlayed));
        player.Save(true);
        player.Save(true);
        // Saving clears the flag, and a second save must not count the day again.
        Assert.Equal((false, days + (isNewDay ? 1 : 0)), (player.IsDateChanged, player.DaysPlayed));

        static void SetTime(string local) => FrameTime.UtcNow = DateTime.Parse(local) - TimeSpan.FromHours(3);
    }

    [PlayTest]
    public void Names_are_cut_and_rises_of_the_level_are_told()
    {
        var player = StartPlayer();
        var told = new List<string>();
        Player.OnLevelUp += player => told.Add("level " + player.level);
        Player.OnNicknameChanged += (_, name) => told.Add(name);
        Player.OnAvatarChanged += (_, avatar) => told.Add($"'{avatar}'");
        // Only the rise to 3 is told; setting the same level or a lower one is silent.
        player.level = 3;
        player.level = 3;
        player.level = 2;
        player.Nickname = new string('n', 40);
        // A name that is too long is cut to 32 characters, but an avatar of 513 is dropped whole,
        // since part of one would be of no use.
        player.Avatar = new string('a', 513);
        Assert.Equal(["level 3", new string('n', 32), "''"], told);
        player.Save(true);
        player = Restart();
        Assert.Equal((2, new string('n', 32), ""), (player.level, player.Nickname, player.Avatar));
    }
}
