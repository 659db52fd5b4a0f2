using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

public class RenewalTests
{
    const int Year = 365 * 86400;

    const string EnergyAndAxes = """
        RenewableItemManager: { items: [ !RenewableItemWithNotification { item: energy, maxCount: 4 + L, startCount: 5, cooldown: 100 } ] }
        children:
          Player:
            children:
              ItemsRegenerator: { ItemRegenerators: { regenerators: [ !TimeoutUpkeep { id: axe, item: axe, targetCount: 5, timeUpkeep: 100 } ] } }
        """;

    static RenewableItemBase Energy => RenewableItemBase.GetItemInfo(Kind("energy").ID);

    [PlayTest]
    [InlineData(50, 0, 50)]
    [InlineData(250, 2, 50)]
    [InlineData(10 * Year, 5, -1)]
    [InlineData(-Year, 0, 100)]
    public void Energy_and_tools_come_back_the_same_whether_the_game_was_closed_or_suspended(int secondsAway, int count, int secondsToNext)
    {
        Open(EnergyAndAxes);
        foreach (var isClosed in new[] { true, false })
        {
            Give($"axe {5 - Count("axe")}, energy {5 - Count("energy")}");
            Take("axe 5, energy 5");
            if (isClosed)
                Reload(secondsAway);
            else
                Pass(secondsAway);

            var axes = ItemRegenerators.Current.GetDataForItem(Kind("axe"));
            Assert.Equal((count, count), (Count("energy"), Count("axe")));
            // A second or two pass in the frames of the test.
            Assert.InRange(Energy.IsTimerActive ? Energy.TimerNext - Clocks.time : -1, secondsToNext - 2, secondsToNext);
            Assert.InRange(axes.IsActive ? axes.SecondsTill : -1, secondsToNext - 2, secondsToNext);
        }
    }

    [PlayTest]
    [InlineData(0, 12, true)]
    [InlineData(0, 12, false)]
    [InlineData(6, 12, true)]
    [InlineData(6, 1, true)]
    public void A_wait_is_as_long_as_before_when_summer_time_ends_or_the_player_travels_west(int hoursWest, int hoursAway, bool isZoneKnown)
    {
        Open(EnergyAndAxes.Replace("cooldown: 100", "cooldown: 72000").Replace("timeUpkeep: 100", "timeUpkeep: 72000"));
        FrameTime.Zone = Berlin;
        FrameTime.UtcNow = new DateTime(2030, 10, 26, 18, 0, 0, DateTimeKind.Utc);
        Play.Wait(0.2f);
        Take("axe 1, energy 1");
        Player.Current.Save(true);
        var profile = new Dictionary<string, string>(Player.GetLastLoadedProfile());
        // Games that were saved before the zone was stored.
        if (!isZoneKnown)
            Assert.True(profile.Remove("last_zone"));
        Player.Current.Unload();
        if (hoursWest > 0)
            FrameTime.Zone = TimeZoneInfo.CreateCustomTimeZone("west", Berlin.BaseUtcOffset - TimeSpan.FromHours(hoursWest), "", "");
        Pass(hoursAway * 3600);
        Player.Current.Load(profile);
        Play.Frames(10);

        var left = 72000 - hoursAway * 3600;
        Assert.InRange(Energy.TimerNext - Clocks.time, left - 3, left);
        Assert.InRange(ItemRegenerators.Current.GetDataForItem(Kind("axe")).SecondsTill, left - 3, left);
    }

    [PlayTest]
    public void Spending_keeps_the_running_timer_and_units_arrive_while_the_player_is_busy()
    {
        Open(EnergyAndAxes);
        Delay.Condition.Defaults.Add(new QueueConditionRestrictions());
        GameCamera.Block(this, GameCamera.Restrictions.UI);
        Assert.Equal("energy 5", Owned());

        Take("energy 1");
        Pass(60);
        Take("energy 1");
        Pass(45);
        Assert.Equal("axe 1, energy 4", Owned());
        Assert.InRange(((RenewableItemWithNotification)Energy).GetMessage()[0].TimeLeft, 93, 95);

        Player.Current.level = 3;
        Pass(1000);
        Give("energy 10");
        Reload(1000);
        Assert.Equal("axe 5, energy 17", Owned());
    }

    [PlayTest]
    [InlineData(true, 9)]
    [InlineData(false, 9)]
    [InlineData(true, 2)]
    [InlineData(false, 2)]
    public void A_daily_item_comes_once_a_day_also_when_the_clock_is_set_back(bool isClosed, int mostHeld)
    {
        // It is noon, and the day's step was due at five.
        OpenWith($"!TimerUpkeep {{ id: gift, item: axe, targetCount: {mostHeld}, itemCount: 2, timeUpkeep: 18000 }}");
        var total = 0d;
        foreach (var (hours, expected) in ((int, int)[])[(0, 2), (16, 2), (2, 4), (-2, 4), (2, 4), (-7, 4), (30, 6), (24, 8), (-365 * 24 + 8, 8), (24, 10)])
        {
            if (isClosed)
                Reload(hours * 3600);
            else
                Pass(hours * 3600);
            total += Count("axe");
            Assert.Equal((hours, expected), (hours, total));
            if (Count("axe") > 0)
                Take($"axe {Count("axe")}");
        }
    }

    [PlayTest]
    [InlineData(0)]
    [InlineData(1)]
    public void A_formula_that_gives_no_units_does_not_hang_the_game(int period)
    {
        OpenWith($"!TimeoutUpkeep {{ id: axe, item: axe, targetCount: 5, itemCount: 0, timeUpkeep: {period} }}");

        Reload(60.0 * Year);

        Assert.Equal("", Owned());
        Assert.Contains("'axe'", Assert.Single(Logged));
    }

    static void OpenWith(string controller) =>
        Open($"children: {{ Player: {{ children: {{ ItemsRegenerator: {{ ItemRegenerators: {{ regenerators: [ {controller} ] }} }} }} }} }}");
}
