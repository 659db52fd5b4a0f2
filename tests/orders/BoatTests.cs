/*
 * Sends the river boat on whole trips and checks its crates, coins, gifts, swaps and gem prices;
 * one more test buys a pier and checks the ground below it. Begin has to run first in the boat
 * tests, because a wreck has no crates, and OpenDeck before anything that uses Deck or Crate.
 * These helpers look their objects up at each use and so keep working after Valley.Reopen or
 * Valley.Reload, whereas a local taken earlier still refers to the old world.
 */
using static Cloverfold.Tests.Pantry;
using static Cloverfold.Tests.Voyages;
using static Vantor.Game.CargoTransportController;

namespace Cloverfold.Tests;

using System.Linq;

public class BoatTests
{
    static CargoTransportController Maybe => Boat.GetViewComponentInChildren<CargoTransportController>();
    static UIDeliveryTaskGroupsWindow Deck => Window<UIDeliveryTaskGroupsWindow>();
    /// <summary>
    /// Needs an open window. The index follows the order of the task panels in it, which the tests
    /// take to be the order of Cargo.OpenTasks.
    /// </summary>
    static SceneObject Crate(int index) => Deck.SceneObject.GetAllBelow<UIDeliveryTask>()[index].SceneObject;
    /// <summary>
    /// Someone who exists without a view counts as absent, since the player could not see him.
    /// </summary>
    static bool IsJorisThere => Valley.All("joris").Exists(static joris => joris.ViewObject != null);

    static void Begin()
    {
        // Set before the valley opens, so that crates pay nothing but coins and their income can
        // be predicted with Coins.
        PayOnlyCoins("crate");
        Open(14);
        // The wreck is saved without crates, which must not keep the first ones from coming.
        Valley.Reload();
        Assert.Equal((null, false), (Boat.Requests[0], IsJorisThere));
        Give("coin 2200, plank 10, nail 10");
        Valley.Tap(Boat);
        Play.Wait(0.6f);
        Play.Tap(SimulatedPlayer.PlaceOf(Window<UIDialog>().SceneObject.GetBelow<UIDialogButton>().SceneObject));
        // One second over an hour, after which the next tap finds the repair finished.
        Farm.Skip(3601);
        Play.Wait(2);
        Valley.Tap(Boat);
        Play.Wait(2);
        Play.Look("boat-0-mended");
        Assert.Equal((true, false, true), (Maybe.IsInPark.Value, Maybe.IsMoving, IsJorisThere));
    }

    static void OpenDeck()
    {
        Valley.Tap(Boat);
        Play.Wait(0.5f);
        Assert.True(Deck.IsOpened);
    }

    /// <summary>A part for designers that the game's own windows leave out.</summary>
    static UITaskDetailPanel StatePanel()
    {
        // Stays inactive until its owner and mode switcher are set through their stored fields, so
        // the panel does not wake without them.
        var holder = new SceneObject("State");
        holder.SetActive(false);
        var (panel, modes) = (holder.Add<UITaskDetailPanel>(), holder.Add<ModeSwitcher>());
        modes.ModeObjects = [new(), new(), new()];
        StoredFields.Find(typeof(UITaskDetailPanel), "ownerUI").Set(panel, Deck);
        StoredFields.Find(typeof(UITaskDetailPanel), "_viewMode").Set(panel, modes);
        holder.SetActive(true);
        return panel;
    }

    [PlayTest(WithGameContent = true)]
    public void Three_crates_pay_at_once_and_the_boat_comes_back_with_gifts_that_a_video_doubles()
    {
        Begin();
        var goal = Lessons.Begin("serve boat 1", "Goal").SceneObject.GetBelow<QuestLogicQuestsComplete>(true);
        Assert.True(IsJorisThere);
        Play.Look("boat-1-moored");
        var crates = Cargo.OpenTasks;
        // The coins in hand plus the rewards of all three crates: the total that must be there as
        // soon as the last crate is loaded, before the boat returns.
        var coins = Count("coin") + crates.Sum(Coins);
        GiveGoodsFor(crates[0]);
        OpenDeck();
        Assert.True(Play.Shows("Reroll"));
        Press(Crate(0), "Load");
        GiveGoodsFor(crates[1]);
        Play.Wait(1.5f);
        Assert.True(Play.Shows("1/3") && !Play.Shows("Reroll"));
        Play.Look("boat-2-window");
        // The second crate goes by another route, through the hint that opens on tapping its
        // front.
        Press(Crate(1), "Crate/Front");
        Play.Look("boat-3-hint");
        Press(Crate(1), "Hint/Panel/Send");
        Assert.Single(Cargo.OpenTasks);

        // Reopens the valley with two crates loaded, so their progress has to survive being saved.
        Valley.Reopen();
        GiveGoodsFor(Cargo.OpenTasks.Single());
        OpenDeck();
        var panel = StatePanel();
        Press(Crate(2), "Load");
        Assert.Equal((coins, false, UITaskDetailPanel.ViewMode.Transfer), (Count("coin"), Deck.IsOpened, panel.Mode));
        Play.Wait(0.6f);
        Play.Look("boat-4-loading");
        Play.Wait(4);
        Play.Look("boat-5-leaving");
        Assert.False(IsJorisThere);
        WaitUntil(() => Maybe.State.Value == States.OutLoaded, 10);
        OpenDeck();
        // A trip lasts 7200 seconds, and up to 30 of them may have passed while the boat was
        // leaving.
        Assert.InRange(Boat.SecondsTillArrival, 7170, 7200);
        Play.Look("boat-6-away");

        Farm.Skip(7200);
        WaitUntil(() => Boat.IsWaitTakeReward, 14);
        Assert.True(Vector3.Distance(Maybe.Transform.Position, Boat.Position) < 0.15f, $"She moored at {Maybe.Transform.Position}.");
        Play.Wait(1.5f);
        Assert.True(IsJorisThere && Ruins.Pictures(Boat).Contains("present"));
        Play.Look("boat-7-back");
        // Worked out before the video, as the present amount plus twice the gift: owning 3 and
        // being given 2 must end at 7.
        var gifts = Boat.Requests[0].Rewards.ConvertAll(static gift => (gift.Name, Count(gift.Name) + 2 * gift.Count));
        OpenDeck();
        Play.Look("boat-8-gifts");
        PostYard.Press("Double");
        WatchVideo();

        // Reopened between video and collection, so the doubling itself must have been saved. The
        // goal is begun again because the earlier one belonged to the closed valley.
        Valley.Reopen();
        goal = Lessons.Begin("serve boat 1", "Goal").SceneObject.GetBelow<QuestLogicQuestsComplete>(true);
        OpenDeck();
        PostYard.Press("Take");
        Assert.Equal(3, gifts.Count);
        Assert.Equal(gifts, gifts.ConvertAll(static gift => (gift.Name, Count(gift.Name))));
        Assert.Equal((3, true), (Cargo.OpenTasks.Count, goal.IsComplete));
        Assert.Equal(UIDeliveryTaskGroupsWindow.ViewMode.WaitComplete, Deck.Mode);
    }

    [PlayTest(WithGameContent = true)]
    public void The_three_crates_ask_for_different_goods()
    {
        Begin();
        for (var trip = 0; trip < 40; trip++)
        {
            // Clearing comes first, so that each of the 40 rounds draws three new crates.
            Cargo.ClearTasks();
            Cargo.FillTasks();
            Assert.Equal(3, Cargo.OpenTasks.ConvertAll(static crate => crate.Tasks[0].id).Distinct().Count());
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_crate_is_swapped_for_free_a_video_brings_three_others_and_gems_buy_them_off_and_end_the_trip()
    {
        Begin();
        Language.SwitchLanguage(LanguageCode.RU);
        Give("gem 500");
        var first = Cargo.OpenTasks;
        OpenDeck();
        Press(Crate(1), "Swap");
        // One crate of three was exchanged, so two of the former ones are still among them.
        Assert.Equal((3, 2), (Cargo.OpenTasks.Count, Cargo.OpenTasks.Intersect(first).Count()));
        var goods = Cargo.OpenTasks[1].Tasks[0].Data;
        Assert.DoesNotContain(first, crate => crate.Tasks[0].Data == goods);
        Assert.Same(Cargo.OpenTasks[1], Crate(1).Get<UIDeliveryTask>().GetQuestData());
        Valley.Reload();
        OpenDeck();
        // The crate is still fresh from the first swap, so this press must change nothing, even
        // after a reload. Once 1800 seconds have passed, the same press works again.
        Press(Crate(1), "Swap");
        Play.Look("boat-9-swapped-RU");
        Assert.Equal(goods, Cargo.OpenTasks[1].Tasks[0].Data);
        Assert.True(Crate(1).Get<UIDeliveryTask>().IsFresh.Value);
        Farm.Skip(1800);
        Play.Wait(1);
        Assert.False(Crate(1).Get<UIDeliveryTask>().IsFresh.Value);
        Press(Crate(1), "Swap");
        Assert.NotEqual(goods, Cargo.OpenTasks[1].Tasks[0].Data);

        var old = Cargo.OpenTasks;
        PostYard.Press("Trip/Others");
        Play.Look("boat-9-others-RU");
        PostYard.Press("Reroll");
        WatchVideo();
        Assert.Equal((3, 0), (Cargo.OpenTasks.Count, Cargo.OpenTasks.Intersect(old).Count()));

        // Buying the crates off still pays their rewards, so the expected coins include all three.
        var (gems, coins) = (Count("gem"), Count("coin") + Cargo.OpenTasks.Sum(Coins));
        var price = Deck.SceneObject.GetBelow<UIDeliverySendButton>().CalculateSendPrice().Count;
        PostYard.Press("Sail");
        Play.Look("boat-10-buy-RU");
        PostYard.Press("Choice/Panel/Buy");
        Assert.Equal((gems - price, coins, true), (Count("gem"), Count("coin"), Boat.IsTimerInProgress));

        Play.Wait(3);
        OpenDeck();
        PostYard.Press("Away/SpeedUp");
        WaitUntil(() => Boat.IsWaitTakeReward, 7);
        // The price of sailing is already deducted, so a lower count shows that hurrying the trip
        // cost gems too.
        Assert.True(Count("gem") < gems - price);
    }

    [PlayTest(WithGameContent = true)]
    public void The_fishing_pier_is_built_in_the_water_beside_the_landing()
    {
        Open(19);
        Give("coin 9000");
        var pier = Shopping.Buy("pier");
        Play.Wait(1);
        Play.Look("boat-11-pier");
        Assert.Equal(GroundKind.Water, Ground.Instance.At(pier.Position));
    }
}
