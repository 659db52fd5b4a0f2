using System.Linq;
using static Cloverfold.Tests.Pantry;
using static Cloverfold.Tests.PostYard;
using static Vantor.Game.CargoTransportController;

namespace Cloverfold.Tests;

public class PostYardTests
{
    static void Begin(int level = 1, string goods = "wheat 12")
    {
        Farm.Open(level);
        Take($"wheat {Count("wheat")}");
        Give(goods);
        Play.Wait(0.5f);
    }

    [PlayTest(WithGameContent = true)]
    public void The_first_order_is_sent_by_truck_and_paid_once()
    {
        Begin();
        var coins = Count("coin");
        var park = Truck.Transform.Position;
        Play.Look("orders-1-ready");
        OpenWindow();
        Assert.True(Play.Shows("12/6") && Play.Shows("The next village"));
        Play.Look("orders-2-window");

        Press("Send");
        Assert.False(Window.IsOpened);
        Assert.Equal((6, States.Loading), (Count("wheat"), Truck.State.Value));
        Play.Wait(0.45f);
        Play.Look("orders-3-loading");
        WaitForTruck(States.GoingOut);
        Play.Wait(0.8f);
        Play.Look("orders-4-leaving");
        WaitForTruck(States.GoingInLoaded);
        Assert.True(Vector3.Distance(park, Truck.Transform.Position) > 30);
        WaitForTruck(States.UnloadAwait, 7);
        Assert.True(Vector3.Distance(park, Truck.Transform.Position) < 0.15f, $"It parked at {Truck.Transform.Position}.");
        Play.Wait(1.5f);
        Assert.Equal(coins, Count("coin"));
        Play.Look("orders-5-back");

        Play.Tap(World.OnScreen(Truck.Transform.Position + new Vector3(0, 0.5f, 0)));
        Play.Wait(0.6f);
        Assert.Equal((coins + 40, false), (Count("coin"), Window.IsOpened));
        OpenWindow();
        Assert.Equal((coins + 40, States.Idle), (Count("coin"), Truck.State.Value));
        Assert.All(Yard.Requests, order => Assert.Equal(QuestState.Active, order.State));
    }

    [PlayTest(WithGameContent = true)]
    public void Who_chooses_an_order_can_send_it_at_once()
    {
        Begin(11);
        foreach (var order in Yard.Requests)
            PlayerItems.Current.AddItems(order.Tasks, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        OpenWindow();
        Play.Wait(1);
        Play.Tap(SimulatedPlayer.PlaceOf(Window.SceneObject.GetAllBelow<UIOrderItem>()[2].SceneObject));
        Play.Wait(0.2f);
        Press("Send");
        Assert.Equal((false, QuestState.Pending), (Window.IsOpened, Yard.Requests[2].State));
    }

    [PlayTest(WithGameContent = true)]
    public void Orders_differ_also_while_there_is_only_wheat_to_ask_for()
    {
        Begin();
        DeliveryController.GenerateRequests(Yard, force: true);
        Assert.Distinct(Array.ConvertAll(Yard.Requests, order => (order.Tasks[0].id, order.Tasks[0].Count)));
    }

    [PlayTest(WithGameContent = true)]
    public void No_two_orders_ask_for_the_same_goods()
    {
        Begin(11, "corn 4, hay 4, carrot 4, potato 4, strawberry 4");
        Farm.Skip(4);
        DeliveryController.GenerateRequests(Yard, force: true);
        for (var i = 0; i < 1000; i++)
        {
            Yard.SetSlot(i % 5, null);
            DeliveryController.GenerateRequests(Yard);
            Assert.Distinct(Array.ConvertAll(Yard.Requests, order => string.Join(' ', order.Tasks.ConvertAll(task => task.Name).Order())));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_swapped_order_comes_back_after_its_wait_or_for_gems_also_across_a_restart()
    {
        Begin(2);
        OpenWindow();
        Press("Swap");
        Play.Look("orders-6-swapped");
        Assert.InRange(Yard.Requests[0].time - Clocks.time, 199, 200);
        // A clock that goes back an hour makes the wait no longer.
        Farm.Skip(-3600);
        Play.Wait(1.2f);
        Assert.InRange(Play.Find("Wait/Timer/Bar").Get<UIValueSlider>().RealValue, 190, 200);

        var gems = Count("gem");
        Press("Wait/Timer/SpeedUp");
        Assert.True(Count("gem") < gems);
        Assert.Equal(2, Yard.Requests[0].ID);

        Press("Swap");
        Valley.Reopen();
        Assert.Equal(QuestState.None, Yard.Requests[0].State);
        OpenWindow();
        Farm.Skip(200);
        Play.Wait(1.5f);
        Assert.Equal(3, Yard.Requests[0].ID);
        Assert.True(Play.Shows("12/6"));
    }

    [PlayTest(WithGameContent = true)]
    public void While_the_truck_is_away_no_order_is_taken_and_gems_hurry_it_home()
    {
        Begin(1, "wheat 30");
        Yard.SendCountToday = 30;
        OpenWindow();
        Press("Send");
        OpenWindow();
        Press("Send");
        Assert.True(Play.Shows("Wait for the truck to come back"));
        Assert.Equal(24, Count("wheat"));

        var coins = Count("coin");
        Window.SelectOrder(0);
        Play.Wait(0.4f);
        Play.Look("orders-7-away");
        Press("Wait/Timer/SpeedUp");
        Assert.True(Play.Shows("Your order is on its way. My compliments!") && Play.Shows("0 s"));
        Play.Wait(3.5f);
        Assert.Equal((coins + 40, States.Idle), (Count("coin"), Truck.State.Value));
    }

    [PlayTest(WithGameContent = true)]
    public void The_board_takes_the_coins_of_a_truck_that_is_home_so_that_it_can_go_again()
    {
        Begin(1, "wheat 30");
        OpenWindow();
        Press("Send");
        WaitForTruck(States.UnloadAwait, 30);
        var coins = Count("coin");
        GUIManager.Instance.OpenWindow<UIOrdersInterface>(Yard);
        Play.Wait(1);
        Assert.Equal((coins + 40, true), (Count("coin"), Yard.IsWaitAnyRequests));
        Play.Look("orders-8-home");
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("Finish", 80, 6)]
    [InlineData("Skip", 0, 12)]
    public void A_watched_video_doubles_the_reward_and_that_survives_a_restart(string answer, int paid, int wheatLeft)
    {
        Begin(4);
        Play.Wait(5);
        var coins = Count("coin");
        OpenWindow();
        Press("Double");
        Play.WaitFor(answer);
        Press(answer);
        Play.Wait(1);
        Assert.Equal(wheatLeft, Count("wheat"));

        Farm.Skip(60);
        Valley.Reopen();
        Valley.Tap(Yard);
        Assert.Equal(coins + paid, Count("coin"));
    }

    [PlayTest(WithGameContent = true)]
    public void The_bubble_at_the_end_of_the_road_leads_to_the_orders()
    {
        Begin();
        Valley.Reload();
        var bubble = SceneObject.All<DeliveryBubble>()[0].Transform;
        GameCamera.Instance.ShowInstant(bubble.Position);
        Play.Wait(0.5f);
        Play.Look("orders-road-end");

        GUIManager.UIHide(this, "Bubbles");
        Play.Wait(0.5f);
        Assert.False(bubble.SceneObject.ActiveInTree);
        GUIManager.UIReset(this);
        Play.Wait(0.5f);

        Play.Tap(World.OnScreen(bubble.Position + bubble.Up * 0.56f));
        Play.Wait(0.6f);

        Assert.Equal((true, 0), (Window.IsOpened, Window.Selected));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(LanguageCode.EN)]
    [InlineData(LanguageCode.RU)]
    public void The_board_grows_with_the_level(LanguageCode language)
    {
        Begin(30, "wheat 12, corn 40, bread 3");
        Language.SwitchLanguage(language);
        Valley.OpenAllLand();
        Valley.Create("bakery", new Vector3(6, 0, 3));
        Play.Wait(5);
        DeliveryController.GenerateRequests(Yard, true);
        Assert.Equal(7, Yard.Requests.Length);
        DeliveryController.DropRequest(Yard, Yard.Requests[2]);
        Window.Open(Yard);
        Window.SelectOrder(6);
        Play.Wait(1);
        Play.Look($"orders-8-full-{language}");
        Assert.Equal(7, Window.SceneObject.GetAllBelow<UIOrderItem>().Count);
    }
}
