/*
 * Shows the rooms of the house, the merging board of the attic and the clock game. Within a leg,
 * each Then plays on from the state before it, and Close takes away only the uppermost window so
 * that the next tap reaches the board or the game below. Stops that need the second phase of the
 * clock start a new game through PlayBigLid, because Stop has closed the windows of the last one.
 */
namespace Cloverfold.Tests;

public partial class WindowTour
{
    void Rooms()
    {
        CloverHouse.Finish("kitchen", steps: 1);
        Stop<UIRoomList>("room-list");
        Stop<UIEntityRoomList>("room-list-of-house", static () => Valley.Tap("clover-house"));
        Stop<UIInteriorWindow>("room", static () => CloverHouse.Window.Open(CloverHouse.Room("kitchen").Data));
        Then<UIInteriorWindow>("room-brush", static () => CloverHouse.Tap(CloverHouse.Bubbles[0]));
        Then<UIInteriorWindow>("room-looks", static () => CloverHouse.Swipe());
    }

    void Merging()
    {
        Stop<UIMerge>("attic", static () =>
        {
            Attic.Enter();
            Attic.Tap(3, 4);
        });
        Then<MergeItemHintWindow>("attic-chain", static () => Hands.Tap("Card/Info"));
        Close<MergeItemHintWindow>();
        Then<UIInventory>("attic-drawer", static () => Hands.Tap("Shelf/Drawer"));
        Close<UIInventory>();
        Then<UIMergeDelivery>("attic-orders", static () => Hands.Tap("Shelf/Bell"));
        Close<UIMergeDelivery>();
        Then<UIBuyEnergy>("attic-energy", static () => Get<UIBuyEnergy>().Open());
        Close<UIBuyEnergy>();
        // The two pieces differ only in their first coordinate, 2 and 4. Dragging one onto the
        // other brings up the question, and nothing is converted before it is answered.
        Then<UIConversionAsk>("attic-scissors", static () =>
        {
            Attic.Put("scissors", 2, 4);
            Attic.Put("lace", 4, 4);
            Play.Wait(0.5f);
            Attic.Drag(2, 4, 4, 4);
        });
        Stop<UIDailyTargets>("wishes", "wish-table");
        Then<UIDoubleDailyTargetReward>("wish-reward", static () =>
        {
            var wish = EntityDailyTargets.Current.Quests[0];
            // The wish can be completed once its goods lie on the grid: a count of 3 adds three
            // copies, a count of 0 none.
            for (var i = 0; i < wish.Tasks[0].Count; i++)
                Attic.Grid.Add(Attic.Kind(wish.Tasks[0].Name).GetElementCopy());
            EntityDailyTargets.Current.Complete(wish);
        });
    }

    void Clock()
    {
        Stop<UIGameWindow>("clock", static () =>
        {
            PlayerBolts.Current.HardLevelName = "windmill";
            GamePlay.StartGame();
            ClockTower.WaitFor(GamePhase.SoftPlay);
        });
        Then<UIPauseWindow>("clock-pause", static () => Hands.Tap("Controls/Pause"));
        Close<UIPauseWindow>();
        Then<UIGameWindow>("clock-big-lid", static () =>
        {
            ClockTower.Solve();
            ClockTower.WaitFor(GamePhase.HardPlay);
        });
        Then<UIBoosterHoleWindow>("clock-cork", static () => ClockTower.Tap(ClockTower.Lid.corks));
        Close<UIBoosterHoleWindow>();
        Then<UIBoosterWindow>("clock-booster", static () => Hands.Tap("Boosters/Hammer"));
        Close<UIBoosterWindow>();
        Stop<UITimeUpWindow>("clock-time-up", static () =>
        {
            PlayBigLid();
            GamePlay.SecondsLost = 1;
        });
        Stop<UIWinWindow>("clock-win", static () =>
        {
            PlayBigLid();
            ClockTower.Solve();
        });
        Stop<UIWoodsSpeedUp>("clock-rest", static () =>
        {
            // Comes after the games because it sets the next game an hour ahead. PlayBigLid writes
            // -1 to the same property before it starts one.
            PlayerBolts.Current.NextTimeAvailable = Clocks.time + 3600;
            Get<UIWoodsSpeedUp>().Open();
        });
    }

    /// <summary>
    /// Brings a new game to its second phase from any state. It goes home first and then closes
    /// windows, as leaving a game may open some. The level is named before StartGame, which takes
    /// no argument. If the first phase does not come, WaitFor returns false and there is nothing to
    /// solve before the second.
    /// </summary>
    static void PlayBigLid()
    {
        GamePlay.DoGoHome();
        CloseWindows();
        PlayerBolts.Current.NextTimeAvailable = -1;
        PlayerBolts.Current.HardLevelName = "windmill";
        GamePlay.StartGame();
        // A big lid that was left is played on.
        if (ClockTower.WaitFor(GamePhase.SoftPlay))
            ClockTower.Solve();
        ClockTower.WaitFor(GamePhase.HardPlay);
    }
}
