using static Cloverfold.Tests.Market;

namespace Cloverfold.Tests;

public class StallTests
{
    [PlayTest(WithGameContent = true)]
    public void The_stall_buys_ten_units_at_their_full_price_and_more_only_after_its_timer_or_for_gems()
    {
        Open();
        Farm.Give("corn", 25);
        var goal = Lessons.Begin("wait for window StallWindow, wait for StallWindow to close");
        var coins = Coins;
        Valley.Tap(Stall);
        Play.Look("stall-empty");
        Pick("corn");
        Hands.Tap("More");
        Play.Look("stall-picked");
        Hands.Tap("Send");
        Assert.Equal((23, coins + 4, 2), (Farm.Owned("corn"), Coins, Stall.soldItems));
        var end = Stall.endSellTimer;

        Pick("corn");
        Hands.Tap("All");
        Hands.Tap("Send");
        Pick("corn");
        Play.Look("stall-full");
        Assert.Null(Hands.Find("Send"));
        Assert.Equal((15, coins + 20, end), (Farm.Owned("corn"), Coins, Stall.endSellTimer));

        var gems = Farm.Owned("gem");
        Hands.Tap("Reset");
        Assert.Equal(0, Stall.soldItems);
        Assert.InRange(gems - Farm.Owned("gem"), 8, 9);
        gems = Farm.Owned("gem");
        Pick("corn");
        Hands.Tap("Send");
        Farm.Skip(72000);
        Assert.Equal((0, gems), (Stall.soldItems, Farm.Owned("gem")));
        Hands.Tap("Close");
        Play.Wait(0.5f);
        Play.Look("stall-map");
        Assert.False(goal.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void Market_days_are_counted_over_a_restart_up_to_two_and_do_not_hold_up_the_slots()
    {
        const int Hour = 3600;
        Open();
        Stall.sellTimer = 20 * Hour;
        MarketController.OnAddItem(Stall, new Item(Farm.Good("corn"), 3));
        Player.Current.Save(true);
        Valley.StartAgain(FrameTime.UtcNow.AddHours(9));
        Assert.Equal((1, 3), (Stall.completedRewards, Stall.soldItems));
        Assert.InRange(MarketController.Time(Stall), 7 * Hour - 30, 7 * Hour);

        Farm.Skip(100 * Hour);
        Play.Wait(1.5f);
        Assert.Equal((2, 0), (Stall.completedRewards, Stall.soldItems));
        var coins = Coins;
        Valley.Show(Stall);
        Play.Look("stall-takings");
        Valley.Tap(Stall);
        Assert.Equal(coins + 500, Coins);
        Assert.Empty(WindowBase.Opened);
        Valley.Reload();
        Assert.Equal(0, Stall.completedRewards);
        Assert.InRange(MarketController.Time(Stall), 8 * Hour - 30, 8 * Hour);
    }

    [PlayTest(WithGameContent = true)]
    public void The_picker_shows_what_has_come_into_the_barn_since_it_was_closed()
    {
        Open();
        var barn = PlayerItems.Current.GetStorage("barn");
        var bar = WindowBase.GetElement<UIStorage>().SceneObject.GetBelow<UIValueSlider>(true);
        double FillWhenOpened() => UIStorage.Show(barn) is var window && window.IsOpened ? bar.RealValue : -1;
        var before = barn.CurrentWeight;
        Assert.Equal(before, FillWhenOpened());
        Farm.Give("corn", 9);
        WindowBase.Close<UIStorage>();
        Assert.Equal(before + 9, FillWhenOpened());
        WindowBase.Close<UIStorage>();
        Farm.Give("corn", 9);
        Assert.Equal(before + 9, FillWhenOpened());
        Play.Wait(2.2f);
        Assert.Equal(before + 18, bar.RealValue);

        // What a pick has set lasts for one opening.
        var picker = UIStorage.GetItemData(new Item(Farm.Good("corn"), 0), null, null);
        picker.Close();
        Play.Wait(0.5f);
        Assert.Equal(StorageMode.Browsing, picker.Mode);
    }
}
