/*
 * Tests that gems are not spent on a wait that has ended while the player was still being asked to
 * confirm the price. Begin sets up one of several waits with at most 50 seconds left and returns
 * the action that shortens it. PressAndAnswerLate presses the price, lets 60 seconds pass with the
 * question open, and then says yes. The tests compare the gems and the state of the jobs or goods
 * before and after.
 */
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class HurryTests
{
    /// <summary>Starts a wait of at most 50 seconds, and returns what a press on its price does.</summary>
    static Action Begin(string wait)
    {
        switch (wait)
        {
            case "tent":
                var tent = Valley.Create("bakery", new(6, 0, 3));
                tent.BuildStart(50, null, false, true, null, "");
                return tent.GetCustomComponent<CCBuildingData>().SpeedUp;
            case "land":
                var area = AreaManager.Instance.Areas[^1];
                (area.UnlockTimeCashed, area.UnlockFinishTime) = (50, Clocks.time + 50);
                return area.SpeedUp;
            case "sale":
                Give("apple", 2);
                Market.Wagon.SellingLoad(0, new Item(Good("apple"), 2));
                Assert.True(Market.Wagon.Sell(false));
                // The length of a sale is not fixed here, so the time beyond the last 50 seconds
                // is skipped. The goods of the wagon and the stall are treated likewise.
                Skip(Market.Wagon.SaleSecondsLeft - 50);
                return static () => Market.Wagon.SellSpeedup(true);
            case "stock":
                Skip((int)(Market.Wagon.NextTimeGenerate - Clocks.time) - 50);
                return static () => Market.Wagon.BuySpeedup();
            case "stall":
                MarketController.OnAddItem(Market.Stall, new Item(Good("apple"), 1));
                Skip(MarketController.TimeSell(Market.Stall) - 50);
                return static () => MarketController.ResetSellSlots(Market.Stall);
            case "clock":
                PlayerBolts.Current.NextTimeAvailable = Clocks.time + 50;
                return WindowBase.GetElement<UIWoodsSpeedUp>().TrySpeedUp;
            case "trip":
                PostYard.Yard.arriveTime = Clocks.time + 50;
                return static () => DeliveryController.SpeedUp(PostYard.Yard);
            default:
                throw new ArgumentException(wait);
        }
    }

    /// <summary>Presses a price that has just appeared, and answers the question a minute later.</summary>
    static void PressAndAnswerLate(string button)
    {
        Play.Wait(Hands.Pause);
        Play.Tap(SimulatedPlayer.PlaceOf(Play.Find(button)));
        Play.Wait(Hands.Pause);
        // Without this check a missed tap would go unnoticed, as no gems would be spent then
        // either.
        Assert.True(Hands.Opened<UIDialog>().IsOpened);
        // 60 seconds outlast the 50 that Begin and the short job leave, so the wait is over before
        // the answer.
        Skip(60);
        Play.Wait(1.5f);
        Play.Look("answer");
        Hands.Confirm();
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("tent")]
    [InlineData("land")]
    [InlineData("sale")]
    [InlineData("stock")]
    [InlineData("stall")]
    [InlineData("clock")]
    [InlineData("trip")]
    public void A_wait_that_ends_while_the_player_is_asked_about_its_price_takes_no_gems(string wait)
    {
        Market.Open();
        var hurry = Begin(wait);
        Play.Wait(1);
        // Counted after Begin, so that what the preparation gives, skips or renews has no part in
        // the result.
        var (gems, renewals) = (Owned("gem"), 0);
        Market.Wagon.OnGenerateItems += () => renewals++;

        // The window's own timer runs for an hour and so outlives the real wait. The late answer
        // therefore does reach the action.
        GUIController.ShowProgress(null, Clocks.time + 3600, 3600, wait, hurry, null, null);
        PressAndAnswerLate("Job/SpeedUp");

        // The wagon's goods are renewed once by their own timer, and the late answer must not
        // renew them again.
        Assert.Equal((gems, wait == "stock" ? 1 : 0), (Owned("gem"), renewals));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("the window of the workshop", "Queue/Job/SpeedUp")]
    [InlineData("the window of a timer", "Job/SpeedUp")]
    public void The_price_of_a_short_job_does_not_end_the_long_one_after_it(string where, string button)
    {
        Open(level: 10);
        Give("gem", 50);
        var bakery = Build("bakery");
        bakery.jobs.AddJob(50, Good("bread").ID, 1);
        // The bun starts when the bread is done. A yes meant for the bread's price would then meet
        // a job of four hours, which must go on at no cost.
        bakery.jobs.AddJob(4 * 3600, Good("bun").ID, 1);
        var gems = Owned("gem");

        if (where == "the window of the workshop")
            Play.Tap(Valley.Show(bakery));
        else
            GUIController.ShowProgress([bakery.jobs], true);
        PressAndAnswerLate(button);

        // The bread has finished by itself and waits to be collected, while a bun in this list
        // would mean that the long job was ended.
        Assert.Equal((gems, "bread x1"), (Owned("gem"), Waiting(bakery.jobs)));
    }
}
