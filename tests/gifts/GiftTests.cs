/*
 * Plays the mailbox's daily gift, the welcome basket and the gift for returning players in a game
 * with its content, comparing item counts before and after. The tests move the game's clock
 * between steps, in seconds with ComeBack and in days with PassDay and Jump, backwards too. A gift
 * must neither be paid twice nor be held back because of such a move. Windows need some game time
 * to appear, so a wait comes before a check that one is open or absent.
 */
using static Cloverfold.Tests.Offers;
using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

public class GiftTests
{
    static EntityDaily Mailbox => Valley.Find<EntityDaily>("mailbox");

    static bool HasBubble => Mailbox.BubbleNode.GroupFind("daily") != null;

    /// <summary>Lets a day pass while the game runs, up to its next save.</summary>
    static void PassDay(int days = 1)
    {
        Farm.Skip(days * Day);
        Player.Current.Save(true);
    }

    [PlayTest(WithGameContent = true)]
    public void The_mailbox_gives_one_gift_a_morning_whatever_the_clock_and_the_shed_do()
    {
        Farm.Open(level: 4);
        Assert.False(HasBubble);
        Ruins.Mend("mailbox");
        Story.Listen();
        Assert.True(HasBubble);
        var coins = Count("coin");
        Windows.Look("morning-gift", () => Valley.Tap("mailbox"));
        Windows.WatchVideo("Double/Face");
        Assert.Equal((coins + 200, true, false), (Count("coin"), Mailbox.IsCollected, HasBubble));
        // The second tap of the same morning still opens a window, but one without the button to
        // take a gift.
        Valley.Tap("mailbox");
        Play.Look("morning-gift-taken");
        Assert.False(Play.Shows("Buttons/Take"));

        // Two days back and two forward end at the same moment, so the gift stays taken.
        ComeBack(-2 * Day);
        ComeBack(2 * Day);
        Assert.True(Mailbox.IsCollected);
        // Four days pass in two absences without a gift being taken, yet the calendar moves by one
        // day, from 1 to 2, and not by four.
        ComeBack(3 * Day);
        ComeBack(Day);
        Assert.Equal((2, false, true), (Mailbox.CurrentDay, Mailbox.IsCollected, HasBubble));

        Clearing.FillShed(0);
        var (gems, clovers, nails) = (Count("gem"), Count("clover"), Count("nail"));
        for (var day = 2; day <= 28; day++)
        {
            Assert.Equal(day, Mailbox.CurrentDay);
            Mailbox.CollectReward();
            // The second call must pay nothing; a double payment would show in the totals after
            // the loop.
            Mailbox.CollectReward();
            // Odd days are followed by two days and even ones by one. A morning missed this way
            // must not skip a calendar day, as the next round expects exactly day + 1.
            PassDay(days: 1 + day % 2);
        }
        // After day 28 the calendar begins again at 1. The gifts of days 2 to 28 add up to 28
        // gems, 27 clovers and 12 nails, and they arrive in full although the shed was filled
        // beforehand.
        Assert.Equal((gems + 4 * 7, clovers + 4 * 3 + 15, nails + 4 * 3, 1), (Count("gem"), Count("clover"), Count("nail"), Mailbox.CurrentDay));

        // A clock that is set back by some hours does not make up for a missed morning.
        PassDay(days: 2);
        Mailbox.CollectReward();
        ComeBack(-6 * 3600);
        Assert.True(Mailbox.IsCollected);
        // Makes up for the six hours and adds a day, so a new gift waits for the robot.
        ComeBack(Day + 6 * 3600);

        GUIManager.Instance.CloseAllWindows(true);
        Assert.True(new Robot().Do<TakingGifts>());
    }

    /// <summary>
    /// The arguments are the days the clock jumps ahead, whether the game is closed during the
    /// jumps, the days the clock is still ahead after being set back, and the days played on before
    /// that. In the case 5, true, 0, 6 gifts are taken on days 0, 5 and 6 to 11, then the clock
    /// returns to day 6, and day 7 must bring a gift again.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData(20, true, 0, 0)]
    [InlineData(20, false, 0, 0)]
    [InlineData(20, true, 1, 0)]
    [InlineData(20, false, 1, 0)]
    [InlineData(1, true, 0, 0)]
    [InlineData(5, false, 0, 0)]
    [InlineData(12, true, 1, 0)]
    [InlineData(5, true, 0, 6)]
    [InlineData(12, false, 0, 11)]
    public void A_clock_that_was_ahead_holds_back_no_gift_and_no_tasks(int daysAhead, bool whileClosed, int daysUntilItIsRight, int furtherDaysAhead)
    {
        static void TakeAll()
        {
            Mailbox.CollectReward();
            var slate = RewardableContracts.Current.GetRewardableContract("slate");
            // Ends because a completed task leaves ActiveTasks, so the first entry is a new one in
            // each round.
            while (slate.ActiveTasks is [var task, ..])
            {
                SlateTests.Finish(task);
                slate.CompleteTask(task.TaskId);
            }
            slate.CollectRewards();
        }

        TutorialActionOpeningComic.IsWanted = false;
        Farm.Open(level: 13);
        Ruins.Mend("mailbox");
        TakeAll();
        Jump(daysAhead, whileClosed);
        TakeAll();
        for (var day = 0; day < furtherDaysAhead; day++)
        {
            Jump(1, whileClosed);
            TakeAll();
        }
        // With 20 and 1 this is 19 days back, to day 1, which the loop checks without a jump. With
        // 20 and 0 it is day 0, whose gift is taken, so the loop jumps first. Both begin their
        // checks on day 1.
        Jump(daysUntilItIsRight - daysAhead, whileClosed);
        for (var day = 1; day <= 25; day++)
        {
            if (day > daysUntilItIsRight)
                Jump(1, whileClosed: false);
            // The day stands on both sides so that a failure tells on which day it happened.
            Assert.Equal((day, false, 3), (day, Mailbox.IsCollected, RewardableContracts.Current.Contracts[0].ActiveTasks.Count));
            TakeAll();
        }
        GUIManager.Instance.CloseAllWindows(true);
        ComeBack(8 * Day);
        Play.WaitFor("Buttons/Double");
    }

    [PlayTest(WithGameContent = true)]
    public void Who_has_played_while_his_clock_was_a_month_behind_has_not_been_away()
    {
        TutorialActionOpeningComic.IsWanted = false;
        Farm.Open(level: 13);
        Jump(1, whileClosed: true);
        Jump(-30, whileClosed: true);
        Jump(1, whileClosed: true);
        // The jumps add up to 1 - 30 + 1 + 29 = 1, so the clock ends where it stood after the
        // first one. The last jump alone looks like an absence of 29 days, but the player was here
        // at that date before.
        Jump(29, whileClosed: true);
        Play.Wait(3);
        Assert.False(GUIManager.IsWindowOpened<UIReturnRewardWindow>());
    }

    [PlayTest(WithGameContent = true)]
    public void The_welcome_basket_follows_the_opening_pictures_and_pays_once()
    {
        TutorialActionOpeningComic.IsWanted = true;
        Valley.Open();
        Play.Wait(1);
        Assert.IsType<UIComics>(Assert.Single(WindowBase.Opened));
        WindowBase.Close<UIComics>();
        Play.Wait(1.5f);
        Assert.IsType<UIWelcomeBonus>(Assert.Single(WindowBase.Opened));
        Play.Look("welcome-basket");
        Play.Tap("Buttons/Take");
        // Opening and closing the basket once more must not add to the ten gems.
        WindowBase.Open<UIWelcomeBonus>().Close();
        Assert.Equal(10, Count("gem"));

        Valley.StartAgain();
        Assert.Equal((10, false), (Count("gem"), WelcomeBonus.Current.IsAvailable));
    }

    [PlayTest(WithGameContent = true)]
    public void A_player_who_quits_in_front_of_the_welcome_basket_has_its_gift()
    {
        TutorialActionOpeningComic.IsWanted = true;
        Valley.Open();
        Play.Wait(1);
        WindowBase.Close<UIComics>();
        Play.Wait(1.5f);
        Assert.IsType<UIWelcomeBonus>(Assert.Single(WindowBase.Opened));
        Player.Current.Save(true);
        // The gems are there once the game is saved, though nobody tapped the button; the restart
        // below must not pay them again.
        Assert.Equal(10, Count("gem"));
        Valley.StartAgain();
        Assert.Equal(10, Count("gem"));
    }

    [PlayTest(WithGameContent = true)]
    public void Adele_greets_a_player_who_was_away_for_a_week()
    {
        TutorialActionOpeningComic.IsWanted = false;
        Farm.Open(level: 4);
        // One minute short of a week is not enough for the greeting.
        ComeBack(7 * Day - 60);
        Play.Wait(5);
        Assert.Empty(WindowBase.Opened);

        ComeBack(7 * Day);
        Play.WaitFor("Buttons/Double");
        Play.Wait(1);
        Play.Look("welcome-back");
        var coins = Count("coin");
        Windows.WatchVideo("Buttons/Double");
        Assert.Equal(coins + 1000, Count("coin"));

        // The clock ends where it was, so the eight days forward do not count as an absence.
        ComeBack(-8 * Day);
        ComeBack(8 * Day);
        Play.Wait(5);
        Assert.Empty(WindowBase.Opened);

        // The player quits before taking it.
        ComeBack(8 * Day);
        // A minute is no absence in itself; the window returns because the gift is still owed.
        ComeBack(60);
        Play.WaitFor("Buttons/Take");

        // A profile that is loaded behind the open window gets the gift once.
        Valley.Reload();
        Play.WaitFor("Buttons/Take");
        Play.Wait(1);
        Play.Press(Key.Escape);
        Play.Wait(5);
        Assert.Empty(WindowBase.Opened);
        // The doubled gift paid 1000 and this one, closed with Escape instead of a button, pays
        // the plain 500. A second payment after the reload would make it 2000.
        Assert.Equal(coins + 1500, Count("coin"));
    }
}
