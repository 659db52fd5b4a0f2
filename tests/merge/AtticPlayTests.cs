using System.Reflection;
using static Cloverfold.Tests.Attic;

namespace Cloverfold.Tests;

public class AtticPlayTests
{
    [PlayTest(WithGameContent = true)]
    public void A_player_rummages_merges_and_serves_the_first_order()
    {
        Start();
        Valley.Tap("attic");
        Assert.True(Window.IsOpened);
        AssertViewsMatch();
        Play.Look("attic-first-board");

        // Quick taps all reach the source, although its pieces are still flying off it.
        Tap(3, 4);
        for (var i = 0; i < 4; i++)
        {
            Grid.SelectedElement.StateAs<ToolBoxState>().ForceElementData = Kind("pin");
            Tap(3, 4);
        }
        Assert.Equal((4, 21), (Pantry.Count("pin"), Pantry.Count("energy")));
        AssertViewsMatch();
        Play.Look("attic-source");

        Play.Press(PointOf(new(2, 5)));
        Play.MoveTo(PointOf(new(3, 5)) + new Vector2(-14, 10));
        Play.Wait(0.3f);
        Play.Look("attic-held");
        Play.Release();
        Play.Wait(0.12f);
        Play.Look("attic-merged");
        Assert.Equal(("", "needle"), (At(2, 5), At(3, 5)));
        Assert.Equal(("pin", "cardboard-box"), (At(3, 6), At(2, 6)));

        // The swapped piece is grabbed while it is still gliding.
        Drag(2, 4, 3, 5);
        Assert.Equal(("needle", "pin"), (At(2, 4), At(3, 5)));
        Drag(3, 5, 3, 6);
        Drag(3, 6, 0, 0);
        Play.Wait(0.3f);
        Drag(PointOf(new(3, 6)), new Vector2(1000, 400));
        Assert.Equal(("needle", "cardboard-box"), (At(3, 6), At(0, 0)));
        AssertViewsMatch();

        Drag(2, 4, 3, 6);
        Play.Wait(0.6f);
        Play.Look("attic-order-ready");
        var coins = Pantry.Count("coin");
        Press("Orders/order/Give");
        Assert.Equal((coins + 40, ""), (Pantry.Count("coin"), At(3, 6)));
        Assert.Equal(2, Orders.OpenOrders().Count);
        AssertViewsMatch();

        // A swap brings other pieces and leaves the other order alone.
        var kept = Orders.Requests[1];
        for (var i = 0; i < 10; i++)
        {
            var old = Orders.Requests[0].Tasks[0].Data;
            DeliveryController.DropRequest(Orders, Orders.Requests[0]);
            Pass(301);
            Assert.False(Orders.Requests[0].Asks(old));
        }
        Assert.Same(kept, Orders.Requests[1]);
        Press("Orders/order/Swap");
        Play.Look("attic-swapped");
        Assert.Single(Orders.OpenOrders());
        Pass(301);
        Assert.Equal(2, Orders.OpenOrders().Count);

        Press("Shelf/Bell");
        Play.Look("attic-bell");
        Play.Press(Key.Escape);
        Play.Wait(0.3f);
        Assert.Equal([Window], WindowBase.Opened);

        // Loading closes the window, which must not go on showing the old board.
        var before = Grid.Serialize().ToJson();
        Valley.Reload();
        Assert.False(Window.IsOpened);
        Assert.Equal(before, Grid.Serialize().ToJson());
        Play.Wait(1);
        Play.Tap("places/30-attic");
        AssertViewsMatch();
    }

    [PlayTest(WithGameContent = true)]
    public void On_an_upright_screen_the_board_is_as_wide_as_the_window_and_on_a_4_to_3_screen_no_letter_shrinks()
    {
        var screen = (HeadlessWindow)App.Window;
        (screen.Width, screen.Height) = (720, 1280);
        Start();
        Enter();
        Assert.True(PointOf(new(6, 4)).X - PointOf(new(0, 4)).X > 500);
        Put("pin", 2, 4);
        Put("pin", 4, 4);
        Play.Wait(0.5f);
        Drag(2, 4, 4, 4);
        Assert.Equal(("", "needle"), (At(2, 4), At(4, 4)));

        (screen.Width, screen.Height) = (1280, 720);
        Play.Frames(2);
        Assert.True(PointOf(new(6, 4)).X - PointOf(new(0, 4)).X < 420);
        Tap(4, 4);
        Assert.Equal("needle", Grid.SelectedElement.ToString());

        (screen.Width, screen.Height) = (1024, 768);
        Play.Frames(2);
        Tap(3, 4);
        Play.Wait(1);
        Assert.Empty(WindowFaults.Find(Window.SceneObject));
    }

    [PlayTest(WithGameContent = true)]
    public void A_full_board_is_freed_by_selling_and_by_the_drawer()
    {
        Start();
        Pantry.Give("tea-tin 1, coin 100");
        while (!Grid.IsFull)
            Grid.Add(Kind("quilt").GetElementCopy());
        Enter();
        Tap(3, 4);
        Tap(3, 4);
        Press("Shelf/Basket");
        Assert.Equal((25, 1), (Pantry.Count("energy"), Context.Funnel.Count));

        var coins = Pantry.Count("coin");
        Tap(2, 3);
        Play.Wait(0.4f);
        Play.Look("attic-full");
        Press("Selling/Sell");
        Assert.Equal(("", coins + 200), (At(2, 3), Pantry.Count("coin")));
        Play.Look("attic-sold");
        Pantry.Take("coin 200");
        Pantry.Take("coin 1");
        Press("Nothing/Undo");
        Assert.Equal("", At(2, 3));
        Pantry.Give("coin 201");
        Press("Nothing/Undo");
        Assert.Equal(("quilt", coins), (At(2, 3), Pantry.Count("coin")));

        var drawer = Play.PlaceOf("Shelf/Drawer");
        foreach (var cell in (Int2[])[new(2, 3), new(3, 3), new(4, 3), new(2, 4), new(4, 4)])
            Drag(PointOf(cell), drawer);
        Assert.Equal((4, "quilt"), (Context.Inventory.Count, At(4, 4)));
        Press("Shelf/Basket");
        Assert.Equal(("tea-tin", 0), (At(2, 3), Context.Funnel.Count));

        Press("Shelf/Drawer");
        Press("Places/More");
        Assert.Equal((5, coins - 100), (Context.Inventory.Size.Value, Pantry.Count("coin")));
        Press("Places/place");
        Play.Look("attic-drawer");
        Assert.Equal(("quilt", 3), (At(3, 3), Context.Inventory.Count));
        AssertViewsMatch();
    }

    [PlayTest(WithGameContent = true)]
    public void Tools_bubbles_bundles_and_the_teddy_do_what_their_cards_say()
    {
        Start(20);
        Grid.Clear();
        Enter();

        Put("scissors", 0, 8);
        Put("scissors", 1, 8);
        Put("lace", 2, 8);
        Play.Wait(0.3f);
        Drag(0, 8, 1, 8);
        Assert.NotEmpty(Sound.GetPlayingSoundObjects("merge-2"));
        Drag(1, 8, 2, 8);
        Play.Wait(0.4f);
        Play.Look("attic-scissors");
        Assert.Equal("lace", At(2, 8));
        Press("Body/Yes");
        Assert.Equal(("pincushion", "pincushion", 1), (At(0, 0), At(1, 0), ((LevelConverterElement)Grid.GetItem(new(1, 8))).ChargesCount));

        Put("wonder-glue", 3, 8);
        Put("napkin", 4, 8);
        Drag(3, 8, 4, 8);
        Play.Wait(0.4f);
        Assert.Equal((1, 1), (Pantry.Count("napkin"), Pantry.Count("wonder-glue")));
        Play.Press(Key.Escape);
        Play.Wait(0.3f);
        Drag(4, 8, 1, 0);
        Assert.Equal(("lace", 0), (At(1, 0), Pantry.Count("wonder-glue")));

        Put("teddy", 3, 4);
        Put("spool", 4, 4);
        Tap(3, 4);
        Play.Wait(0.4f);
        Play.Look("attic-teddy");
        Drag(4, 4, 3, 4);
        for (var i = 0; i < 7; i++)
            Tap(3, 4);
        Assert.Equal((5, 0, ""), (Pantry.Count("penny"), Pantry.Count("spool"), At(3, 4)));
        Play.Wait(0.5f);
        var coins = Pantry.Count("coin");
        Tap(3, 5);
        Tap(3, 5);
        Assert.Equal(coins + 8, Pantry.Count("coin"));

        var goods = Pantry.Count("plank") + Pantry.Count("nail");
        Put("bundle", 6, 6);
        for (var i = 0; i < 3; i++)
            Tap(6, 6);
        Play.Wait(0.5f);
        Assert.Equal((goods + 2, ""), (Pantry.Count("plank") + Pantry.Count("nail"), At(6, 6)));

        // One bubble is bought. The other bursts in the player's hand, and the rest of that drag moves nothing.
        foreach (var x in (int[])[5, 6])
        {
            var bubble = new PresetElement(default, Kind("lace"), Kind("soap-bubble"), true).GetElement();
            Grid.Add(bubble, new Int2(x, 2));
        }
        while (AdsVantor.GetLeftCount("bubble_ad") > 0)
            AdsVantor.DecLeftCount("bubble_ad");
        Tap(5, 2);
        Play.Wait(0.4f);
        Play.Look("attic-bubble");
        var gems = Pantry.Count("gem");
        Press("Wait/SpeedUp");
        Assert.Equal(("lace", gems - 2), (At(5, 2), Pantry.Count("gem")));
        Play.Press(PointOf(new(6, 2)));
        Play.MoveTo(PointOf(new(6, 1)));
        Pass(60);
        Play.MoveTo(PointOf(new(6, 0)));
        Play.Release();
        Assert.Equal(("penny", ""), (At(6, 2), At(6, 0)));
        AssertViewsMatch();

        Tap(5, 2);
        Press("Card/Info");
        Play.Look("attic-chain");
        Assert.Equal(8, Hands.Window.SceneObject.GetAllBelow<MergeHintItem>().Count);
        Assert.Equal(3, Hands.Window.SceneObject.GetAllBelow<MergeItemPrefab>().Count);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tired_source_wakes_by_time_gems_or_the_hourglass_and_tea_gives_energy()
    {
        Start(20);
        Enter();
        var source = Grid.GetItem(new(3, 4));
        Tap(3, 4);
        void Tire()
        {
            source.StateAs<ToolBoxState>().ForceSetCurrentCount(11);
            Grid.SelectedElement = source;
            Tap(3, 4);
            Assert.NotNull(source.StateAs<DelayState>());
        }

        Tire();
        Pass(300);
        Play.Look("attic-resting");
        // A clock that is set back does not start the rest anew.
        Pass(-86400);
        Pass(600);
        Tire();
        var gems = Pantry.Count("gem");
        // The card of a selected piece offers it, too, so the other button is there only without one.
        Grid.SelectedElement = null;
        Press("Waking/Wake");
        Assert.Equal(gems - 2, Pantry.Count("gem"));
        Tire();
        Put("hourglass", 5, 4);
        Tap(5, 4);
        Tap(5, 4);
        Assert.NotNull(source.StateAs<ToolBoxState>());

        Pantry.Give("gem 10");
        Grid.SelectedElement = source;
        foreach (var price in (int[])[3, 5])
        {
            Pantry.Take($"energy {Pantry.Count("energy")}");
            Tap(3, 4);
            Play.Wait(0.6f);
            Play.Look("attic-tea");
            gems = Pantry.Count("gem");
            Press("Gems/Take");
            Assert.Equal((25, gems - price), (Pantry.Count("energy"), Pantry.Count("gem")));
        }
        Assert.Equal([Window], WindowBase.Opened);

        // Without gems the bank opens over the attic, and the player comes back to the board.
        Pantry.Take($"gem {Pantry.Count("gem")}");
        Tire();
        Grid.SelectedElement = null;
        Play.Wait(1);
        Assert.False(Play.Shows("Waking/Wake"), "The hourglass wakes all for nothing.");
        Grid.Remove(new Int2(5, 4));
        Play.Wait(1.1f);
        Press("Waking/Wake");
        Assert.IsType<UIBank>(Hands.Window);
        Play.Press(Key.Escape);
        Assert.Equal([Window], WindowBase.Opened);
        AssertViewsMatch();
    }

    [PlayTest(WithGameContent = true)]
    public void Eight_wishes_pay_once_each_and_their_gem_survives_a_restart()
    {
        Start(16);
        var table = (EntityDailyTargets)Ruins.Mend("wish-table");
        Pass(1);
        Assert.Equal(8, table.Quests.Count);
        // Only the sewing box is on the board.
        Assert.All(table.Quests, static wish => Assert.True(wish.Tasks[0].Data.GotTag("sewing")));
        void Make(QuestInfo wish)
        {
            for (var i = 0; i < wish.Tasks[0].Count; i++)
                Grid.Add(Kind(wish.Tasks[0].Name).GetElementCopy());
        }

        table.Complete(table.Quests[7]);
        Assert.False(table.Quests[7].IsComplete);
        Make(table.Quests[7]);
        Enter();
        Play.Look("attic-wished");
        Press("Stage/Wishes");
        Play.Wait(0.5f);
        Play.Look("wishes");
        Press("wish/Grant");
        Assert.Single(table.Quests, static wish => wish.IsComplete);
        Play.Wait(0.5f);
        Play.Look("wishes-granted");
        Assert.IsType<UIDoubleDailyTargetReward>(Hands.Window);
        Hands.Tap("Take");
        Assert.IsType<UIDailyTargets>(Hands.Window);

        var gems = Pantry.Count("gem");
        foreach (var wish in table.Quests.FindAll(static wish => !wish.IsComplete))
        {
            Make(wish);
            table.Complete(wish);
        }
        Pass(2);
        Assert.Equal(gems, Pantry.Count("gem"));
        Valley.Reopen();
        Pass(2);
        Valley.Reload();
        Pass(2);
        table = EntityDailyTargets.Current;
        Assert.Equal((gems + 1, false), (Pantry.Count("gem"), table.HasOpenTargets));
        Pass(86400);
        Assert.Equal(8, table.Quests.FindAll(static wish => !wish.IsComplete).Count);

        // Without a source there is nothing to wish for, but only until it is back.
        var source = Grid.Find(static piece => piece.ToString() == "sewing-box");
        Grid.Remove(source);
        Pass(86400);
        Assert.Empty(table.Quests);
        WindowBase.GetElement<UIDailyTargets>().Open();
        Play.Wait(0.6f);
        Play.Look("wishes-none");
        Assert.True(Play.Shows("wish_none".Localize()));
        Grid.Add(source);
        Play.Wait(6);
        Assert.Equal(8, table.Quests.Count);
    }

    [PlayTest(WithGameContent = true)]
    public void The_robot_serves_an_order_of_the_attic()
    {
        Start();
        var served = 0;
        DeliveryController.OnGetReward += (_, _) => served++;
        var robot = new Robot();
        Assert.True(robot.Do<PlayingInTheAttic>());
        Assert.True(served > 0, string.Join('\n', robot.Diary));
        Assert.Empty(robot.Complaints);
    }

    [PlayTest(WithGameContent = true)]
    public void The_last_sales_can_be_taken_back_in_turn_whatever_was_tapped_since()
    {
        Start();
        var instant = Window.SceneObject.GetBelow<UndoDropControllerInstant>(true);
        var undo = instant.SceneObject.Add<UndoDropController>();
        foreach (var field in StoredFields.Of(typeof(UndoDropControllerBase)))
            field.Set(undo, field.Get(instant));
        StoredFields.FromJson("""{"bufferSize":2}""", undo);
        EngineObject.DestroyNow(instant);
        var earned = new ConditionCollectItem { collectingItem = new Item(Item.Coin, 1000) };
        earned.Init();
        Enter();
        foreach (var x in (int[])[2, 3, 4])
        {
            Put("quilt", x, 3);
            Tap(x, 3);
            Play.Wait(0.4f);
            Press("Selling/Sell");
        }
        Tap(3, 4);
        Grid.SelectedElement = null;
        Play.Wait(0.4f);
        for (var press = 0; press < 2; press++)
            Press("Nothing/Undo");
        Assert.Equal(("quilt", "quilt", "", false), (At(2, 3), At(3, 3), At(4, 3), Play.Shows("Nothing/Undo")));
        Assert.Equal(200, earned.CurrentValue);

        var views = Window.SceneObject.GetAllBelow<UIBoardElement>();
        var selector = new SceneObject("Selector").Add<UIBoardSelector>();
        selector.SelectElement(views[0]);
        selector.DeselectElement(views[1]);
        Assert.Same(views[0], selector.SelectedBoardElement);
    }

    [PlayTest(WithGameContent = true)]
    public void A_cell_of_an_order_can_swap_its_own_piece_after_a_video()
    {
        Start();
        Enter();
        Hands.WaitUntil(static () => AdsVantor.RewardVideoReady("merge_swap"), 30);
        var order = Window.SceneObject.GetBelow<MergeDeliveryOrdersItem>();
        var cell = order.SceneObject.GetBelow<ItemPrefabCustom>();
        var wish = cell.ItemData;
        cell.SceneObject.Add<MergeDeliveryOrderItemRefreshTask>().TrySwapItem.Value();
        Play.WaitFor("Finish");
        Play.Tap("Finish");
        Play.Wait(0.5f);
        Assert.DoesNotContain(order.Quest.Tasks, asked => asked.Data == wish);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void Orders_keep_their_places_while_the_attic_is_open_unless_the_ready_ones_come_first(bool keepsPlaces)
    {
        Start(20);
        Enter();
        var view = Window.SceneObject.GetBelow<MergeDeliveryOrdersView>();
        view.GetType().GetField("keepsPlaces", BindingFlags.NonPublic | BindingFlags.Instance).SetValue(view, keepsPlaces);
        var rows = Window.SceneObject.GetAllBelow<MergeDeliveryOrdersItem>();
        var (last, cell) = (rows[^1].Quest, 0);
        foreach (var task in last.Tasks)
            for (var i = 0; i < task.Count; i++)
                Put(ElementDatabase.GetElementDataFromItemData(task.Data).ObjectName, cell++, 0);
        Play.Wait(0.2f);
        Assert.Equal((true, keepsPlaces ? rows.Count - 1 : 0), (last.Ready, rows[^1].Transform.SiblingIndex));
        if (!keepsPlaces)
            return;

        Window.Close();
        Play.Wait(1);
        Enter();
        Assert.Same(last, Window.SceneObject.GetBelow<MergeDeliveryOrdersItem>().Quest);

        // The order that comes next does not move the others either.
        List<QuestInfo> Shown() => Window.SceneObject.GetAllBelow<MergeDeliveryOrdersItem>().ConvertAll(static row => row.Quest);
        var before = Shown();
        view.TryCompleteSelectedDeliveryTask(last);
        Play.Wait(1.5f);
        Assert.Equal([.. before[1..]], Shown()[1..]);
        Assert.NotSame(last, Shown()[0]);
    }
}
