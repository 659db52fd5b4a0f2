/*
 * Tests the obstacles that are dug in several paid strokes, and the pile that keeps what the
 * storage cannot take. Strokes mostly go through Use from Clearing, which taps, drags the tool and
 * waits. AnswerShortage has to be called before the stroke, because it listens for the next
 * payment.
 */
using static Cloverfold.Tests.Clearing;
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class DiggerTests
{
    static EntityDiggerGarbage Thinker => Valley.Find<EntityDiggerGarbage>("thinker");

    static void OpenAll()
    {
        Open(level: 20);
        Valley.OpenAllLand();
    }

    static string Pile() => string.Join(", ", Valley.Find<EntityStorageExcess>("pile"));

    [PlayTest(WithGameContent = true)]
    public void The_smithy_takes_a_fifth_off_every_stroke_and_a_deposit_counts_once()
    {
        OpenAll();
        Give("spade", 20);
        Thinker.Deposit(100);
        Thinker.Deposit(2);
        // However much is deposited, one spade remains to be paid: the stroke then costs 1, from
        // 23 to 22.
        Assert.Equal((1, 23), (Thinker.ItemCount, Owned("spade")));
        Use("spade", Thinker);
        Assert.Equal((4, 22), (Thinker.ItemCount, Owned("spade")));

        Valley.Create("smithy", new(6, 0, -8));
        // A fifth off 4 is 3.2, which counts as 3; the stroke after the reload costs that, from 22
        // to 19.
        Assert.Equal(3, Thinker.ItemCount);
        Valley.Reload();
        Use("spade", Thinker);

        Assert.Equal((4, 19, 6), (Thinker.ItemCount, Owned("spade"), Owned("clay")));
    }

    [PlayTest(WithGameContent = true)]
    public void A_queued_stroke_costs_its_whole_price()
    {
        OpenAll();
        Pantry.Take("spade 4");
        var asked = AnswerShortage();

        Use("spade", Thinker);
        Play.Wait(1);

        Assert.Equal(["spade x2"], asked);
        // The 2 bought spades and the ones in stock are gone, and 3 clay is what one stroke gives.
        Assert.Equal((0, 3), (Owned("spade"), Owned("clay")));
    }

    [PlayTest(WithGameContent = true)]
    public void The_Old_Grump_waits_for_his_quest_and_a_quit_during_the_last_stroke_loses_nothing()
    {
        OpenAll();
        Valley.Tap("old-grump");
        Assert.Null(UIFeedBase.CurrentFeedWindow);
        Assert.True(SoaringText.instance.IsActive);

        Story.Begin("the-old-grump");
        Valley.Reopen();
        var grump = Valley.Find<EntityDiggerGarbage>("old-grump");
        var position = grump.Position;
        Assert.True(grump.IsCollectable);
        for (var stroke = 0; stroke < 3; stroke++)
        {
            Play.Wait(1.2f);
            Assert.Equal(CollectResult.Success, grump.Collect(true));
        }
        // Reopened without a wait after the third stroke, so its outcome must come from what was
        // saved: 9 logs, 3 a stroke.
        Valley.Reopen();
        Valley.Reload();

        Assert.Empty(Valley.All("old-grump"));
        var mushrooms = Assert.Single(Valley.All("mushroom-ring"));
        Assert.Equal((grump.ID, position, 9), (mushrooms.ID, mushrooms.Position, Owned("log")));
        Assert.True(Story.IsDone("the-old-grump"));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(1, "clay x5")]
    [InlineData(0, "clay x6")]
    [InlineData(-2, "clay x6")]
    public void What_does_not_fit_waits_in_one_pile_that_gives_all_back(int room, string piled)
    {
        OpenAll();
        Give("spade", 5);
        // Two strokes give 6 clay. With room 1, five go to the pile; a shed overfilled by 2 takes
        // none.
        FillShed(room);
        var reported = 0d;
        PlayerItems.OnGlobalItemsUpdate += (id, count, _) => reported += id == Good("clay").ID ? count : 0;
        Use("spade", Thinker);
        Use("spade", Thinker);
        Valley.Reopen();
        Assert.Equal((piled, Math.Max(room, 0)), (Pile(), Owned("clay")));
        var pile = Assert.Single(Valley.All("pile"));
        Assert.False(pile.GetViewComponent<StorageExcessView>().CanGetItem);

        Pantry.Take("brick 4");
        Assert.True(pile.GetViewComponentInChildren<Particles>().IsPlaying);
        // At most 4 places are free, fewer than the 5 or 6 clay in the pile, and it gives back
        // nothing rather than a part.
        Assert.Equal(CollectResult.StorageError, ((EntityCollectable)pile).Collect(false));
        Assert.Equal(piled, Pile());

        Pantry.Take("brick 4");
        Valley.Show(pile);
        Play.Wait(1);
        Play.Look("pile");
        Valley.Tap(pile);
        // reported adds up the clay updates: 6 means that no clay was counted twice on its way
        // through the pile.
        Assert.Equal((6, 6), (Owned("clay"), reported));
        Assert.Empty(Valley.All("pile"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_pile_makes_no_room_for_a_harvest_and_needs_no_source()
    {
        Open();
        FillBarn(roomLeft: 0);
        FillShed(roomLeft: 0);

        // Truncate accepts wheat into a full barn by sending it to the pile, even with null as
        // source.
        Assert.True(PlayerItems.Current.AddItem(Good("wheat"), 2, null, ProcessMethod.Truncate));
        Play.Frames(3);

        Assert.False(PlayerItems.Current.CanAddItem(Good("wheat"), 1));
        Assert.False(PlayerItems.Current.AddItem(Good("wheat"), 1));
        Assert.Equal(("wheat x2", 0), (Pile(), Owned("wheat")));
    }
}
