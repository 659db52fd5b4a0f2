using static Cloverfold.Tests.Offers;
using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

public class OfferTests
{
    [PlayTest(WithGameContent = true)]
    public void Bargains_begin_at_their_level_and_take_turns_with_rests_that_count_from_their_ends()
    {
        Offers.Open(level: 9, gems: 6);
        Assert.False(Play.Shows("10-notices"));
        Give($"star {Player.Current.ExpNeedToLevel()}");
        Play.Wait(6);
        Story.Listen();
        Play.Wait(5);
        Assert.Equal("builders-bargain", Running);
        Assert.Empty(WindowBase.Opened);

        ComeBack(Day);
        Assert.Equal("builders-bargain", Running);
        ComeBack(4 * Day);
        Assert.Equal("", Running);
        Valley.Reload();
        Assert.Equal("", Running);
        Farm.Skip(Day);
        Play.Wait(2);
        Assert.Equal("attic-bargain", Running);

        Offers.Look("notices-attic", () => Hands.Tap("Buttons/80-notices"));
        var (gems, energy) = (Count("gem"), Count("energy"));
        Play.Tap("bargain/Buy");
        Play.Wait(4);
        // The parcel may hold gems or energy too.
        Assert.True(Running == "" && Count("energy") >= energy + 40 && Count("gem") >= gems - 2);
        Assert.False(GUIManager.IsWindowOpened<UILimitedOffers>());
        ComeBack(4 * Day - 60);
        Assert.Equal("", Running);
        ComeBack(60);
        Assert.Equal("builders-bargain", Running);

        var picky = Written.Object("SpecialOfferPanel: { filter: { entries: [ attic-bargain ] }, offerObject: Card }\nchildren: { Card: {} }");
        picky.Get<SpecialOfferPanel>().CreateOffers();
        Assert.False(picky.Transform.Find("Card").SceneObject.ActiveSelf);

        Farm.FillBarn(0);
        Clearing.FillShed(0);
        GUIController.ShowBank(Item.CoinID);
        Play.Wait(1);
        (gems, var planks) = (Count("gem"), Count("plank"));
        Play.Tap("10-bargain/Buy");
        Assert.Equal((planks + 6, gems - 4, false), (Count("plank"), Count("gem"), Play.Shows("10-bargain")));
    }

    [PlayTest(WithGameContent = true)]
    public void Offers_that_began_while_the_clock_was_wrong_make_room_for_the_next_ones_in_time()
    {
        Open(14, gems: 0);
        ComeBack(400 * Day);
        var began = Running;
        ComeBack(-400 * Day);
        Assert.Equal(began, Running);
        ComeBack(4 * Day);
        Assert.Equal("piggy-bank", Running);
        ComeBack(4 * Day);
        Assert.Contains("bargain", Running);
    }

    [PlayTest(WithGameContent = true)]
    public void The_piggy_bank_fills_from_orders_and_opens_for_its_content_and_its_marks()
    {
        Offers.Open(level: 11, gems: 2);
        PostYard.Send(PostYard.Yard.Requests[0]);
        Assert.InRange(Get<MoneyBox>().CurrentCount, 10, 12);
        Offers.Look("piggy", () => Hands.Tap("Buttons/82-piggy-bank"));
        Play.Tap("View/Buy");
        Assert.True(Play.Shows("It opens once it holds 600 coins."));

        Lessons.Begin($"!TutorialActionMoneyBoxAddCurrency {{ itemId: coin, count: {1200 - Get<MoneyBox>().CurrentCount}, popup: true }}");
        Play.Tap("View/Buy");
        ComeBack(30 * Day);
        Assert.Equal((1200, 2), (Get<MoneyBox>().CurrentCount, Count("gem")));
        Offers.Look("piggy-info", () => WindowBase.Open<UIMoneyBoxInfo>());
        Offers.Look("piggy-reached", () => Hands.Tap("Buttons/82-piggy-bank"));

        Give("gem 1");
        var (coins, clovers) = (Count("coin"), Count("clover"));
        Play.Tap("View/Buy");
        Assert.Equal((coins + 1200, clovers + 2, 0, 0), (Count("coin"), Count("clover"), Count("ticket"), Count("gem")));
        Assert.Null(Get<MoneyBox>());

        ComeBack(3 * Day);
        Get<MoneyBox>().TryAddCurrency(Item.CoinID, 9999);
        Assert.False(Get<MoneyBox>().TryAddCurrency(Item.CoinID, 1));
        ComeBack(300 * Day);
        Assert.Equal("coin x1 500, clover x2, ticket x1", string.Join(", ", Get<MoneyBox>().GetReward(true)).Replace('\u00a0', ' '));
    }

    [PlayTest(WithGameContent = true)]
    public void The_trail_gives_its_clues_in_turn_and_each_once()
    {
        Offers.Open(level: 14, gems: 5);
        var coins = Count("coin");
        Assert.True(IsRewardFree());
        Offers.Look("notices", () => Hands.Tap("Buttons/80-notices"));
        Play.Tap("Arrows/Previous");
        Play.Wait(0.5f);
        Play.Look("offers-notices-trail");
        Play.Tap("Follow");
        for (var clue = 0; clue < 6; clue++)
        {
            // A price takes a press after it was in view for a second.
            Play.Wait(1.2f);
            var links = WindowBase.GetElement<UIQueueOffer>().SceneObject.GetAllBelow<UIQueueOfferItem>();
            Assert.Equal([0, 3, 4, 1, 2, 5], links.ConvertAll(static link => link.DataContext.Index));
            Play.Tap(SimulatedPlayer.PlaceOf(Assert.Single(links, static link => link.Click.Value != null).Transform.Find("Take").SceneObject));
            Play.Wait(0.6f);
            Play.Look("offers-trail-reward");
            Assert.Equal(clue + 1, Get<QueueOffer>().CurrentElementId);
            if (clue != 1)
            {
                Play.Tap("Reward/Confirm");
                continue;
            }
            ComeBack(3600);
            Assert.False(IsRewardFree());
            Offers.Look("trail", () => Hands.Tap("Buttons/84-trail"));
        }
        Assert.Null(Get<QueueOffer>());
        Assert.Equal((coins + 200, 0, 3, 4, 2), (Count("coin"), Count("gem"), Count("nail"), Count("brick"), Count("compost")));

        // The next trail runs out while the player is away, and so does the rest after it.
        ComeBack(7 * Day);
        ComeBack(11 * Day);
        Play.Wait(2);
        Assert.True(Play.Shows("Buttons/84-trail"));

        static bool IsRewardFree() => Play.Find("Buttons/84-trail").Transform.Find("Badge").SceneObject.ActiveInTree;
    }

    [PlayTest(WithGameContent = true)]
    public void Saved_offers_whose_bundle_or_chain_is_gone_break_nothing()
    {
        Offers.Open(level: 14, gems: 0);
        var end = Get<QueueOffer>().EndTime;
        Get<QueueOffer>().Deserialize(new() { ["t"] = end, ["cei"] = 2, ["cgi"] = 7 });
        Get<MoneyBox>().Deserialize(new() { ["c"] = "5", ["vn"] = "gone" });
        Get<SpecialOffer>().Options.MainBundle.Values[0].Tag = "gone";

        ComeBack(Day);
        Valley.Reload();

        Assert.Equal(("piggy-bank trail-of-clues", end, 0), (Running.Replace(" attic-bargain", ""), Get<QueueOffer>().EndTime, Get<QueueOffer>().CurrentElementId));
        Assert.DoesNotContain("builders-bargain", Running);
    }

    [PlayTest(WithGameContent = true)]
    public void The_robot_buys_what_is_worth_its_gems()
    {
        Offers.Open(level: 16, gems: 200);
        QuestManager.Current.MarkComplete(Story.Quest("soup-at-noon"));
        Valley.Reopen();
        Get<MoneyBox>().TryAddCurrency(Item.CoinID, 1500);
        // The buttons are still sliding in.
        Play.Wait(0.5f);
        var robot = new Robot();
        while (robot.Do<SpendingGems>()) { }
        Assert.Equal(("", true), (Running, EffectDatabase.Get("TeaClub").IsActive));
        Assert.DoesNotContain(robot.Diary, static line => line.Contains("MISSED"));
    }

    [PlayTest(WithGameContent = true)]
    public void Lessons_can_begin_and_end_offers_and_a_list_shows_the_first_that_runs()
    {
        Offers.Open(level: 9, gems: 0);
        var notice = Written.Object("""
            LimitedOfferProvider: { viewList: . }
            LimitedOfferList: { rules: [ { prefab: windows/cells/offers/bargain, filter: { type: SpecialOffer } } ] }
            """).Get<LimitedOfferList>();
        Player.Current.level = 10;
        Assert.Equal("builders-bargain", Shown());
        (string Step, string Shown)[] steps =
        [
            ("!TutorialActionDeactivateOffer { offerId: builders-bargain }", ""),
            ("!TutorialActionActivateOffer {}, !TutorialActionActivateOffer { offerId: attic-bargain }", "attic-bargain"),
            ("!TutorialActionActivateOffer { offerId: attic-bargain }", "attic-bargain"),
            ("!TutorialActionDeactivateOffer {}, !TutorialActionDeactivateOffer { offerId: attic-bargain }", ""),
        ];
        foreach (var (step, shown) in steps)
            Assert.Equal((false, shown), (Lessons.Begin(step).IsPlaying(), Shown()));

        string Shown() => string.Join(' ', notice.Select(static view => view.Offer.Data.ObjectName));
    }
}
