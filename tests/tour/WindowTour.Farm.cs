/*
 * Shows the windows of growing, building, delivering, trading, the pet and the wheel on the farm
 * that OpenFarm has filled. A Stop leaves the open windows and opens its own from scratch, while a
 * Then acts on what the step before it left open, so it must stay behind that step. Game state
 * outlives both, and some stops build on what an earlier one did to the same field or boat. An
 * exception inside a stop costs that stop, but one thrown between stops ends the leg.
 */
namespace Cloverfold.Tests;

public partial class WindowTour
{
    void Production()
    {
        // Both field stops use this one, first idle and then with a job, which makes it open
        // another window. Their order cannot be swapped.
        var field = Farm.Build("field", new Vector3(-4, 0, -8));
        Stop<UIProduceInterface>("field", () => OpenWindowOf(field));
        Stop<UIProgressInterface>("field-timer", () =>
        {
            field.StartJob(Farm.Good("strawberry"));
            OpenWindowOf(field);
        });
        Stop<UIFactory>("workshop", static () =>
        {
            var bakery = Valley.Find<EntityProducer>("bakery");
            bakery.StartJob(Farm.Good("bread"));
            bakery.StartJob(Farm.Good("bread"));
            OpenWindowOf(bakery);
        });
        Then<UIItemHint>("workshop-recipe", static () => Play.Tap(Farm.CellOf("bread")));
        Stop<UIFeedAnimalInterface>("feeding", "coop");
        Stop<UIPlantsInterface>("orchard", static () =>
        {
            var tree = Valley.Create("apple-tree");
            Farm.Skip(Offers.Day / 2);
            OpenWindowOf(tree);
        });
        Stop<UIGarbageInterface>("clearing", "boulder");
        Stop<UIBooster>("booster", static () => OpenWindowOf(Valley.Create("scarecrow")));
        Stop<ConverterWindow>("tea-tray", static () => OpenWindowOf(Valley.Create("tea-tray")));
        Stop<UIStorageBase>("barn", "barn");
        Stop<UIStorageBase>("shed", "tool-shed");
        // OpenFarm gives 2 buns and this asks for 9, so the payment falls short and a dialog is
        // expected instead.
        Stop<UIDialog>("shortage", static () => Payment.Pay(new Item(Farm.Good("bun"), 9), null, null, null, "tour"));
    }

    void Building()
    {
        Stop<ShopWindow>("shop");
        Then<ShopWindow>("shop-workshops", static () => Shopping.Cell("bakery"));
        Then<ShopWindow>("shop-hint", static () => Hands.Tap(Shopping.Cell("bakery").Transform.Find("Info").SceneObject));
        Stop<ShopWindow>("shop-decorations", static () => Shopping.Cell("bench"));
        CloseWindows();
        var carried = Shopping.Pick("bakery");
        // A carried building is not a window, so Look only takes the picture, without a search for
        // faults and without OnStop.
        Look("carrying");
        Valley.Carry(carried, carried.Position + new Vector3(0, 0, -3));
        Look("carrying-no-room");
        Valley.Answer(Icons.cancel);
        Stop<UIConstruction>("barn-upgrade", static () => PlayerItems.Current.GetStorage("barn").RequestUpgrade());
        Stop<UIUpgradeInterface>("workshop-upgrade", static () => Get<UIUpgradeInterface>().Open(Valley.Find("bakery")));
    }

    void Deliveries()
    {
        Stop<UIOrdersInterface>("orders", static () =>
        {
            DeliveryController.GenerateRequests(PostYard.Yard, true);
            // Needs at least three requests. Index 1 is read after index 2 is dropped, and stays
            // the same request even if the list closes up.
            DeliveryController.DropRequest(PostYard.Yard, PostYard.Yard.Requests[2]);
            Voyages.GiveGoodsFor(PostYard.Yard.Requests[1]);
            OpenWindowOf(PostYard.Yard);
        });
        Stop<UIDeliveryTaskGroupsWindow>("boat", "river-boat");
        Stop<UIDeliveryTaskGroupsWindow>("boat-away", static () =>
        {
            // Marking the crates sends the boat off, and the wait gives it time to leave. The stop
            // boat-back then needs a boat that is away.
            foreach (var crate in Voyages.Cargo.OpenTasks)
                crate.State = QuestState.Pending;
            Play.Wait(12);
            OpenWindowOf(Voyages.Boat);
        });
        Stop<UIDeliveryTaskGroupsWindow>("boat-back", static () =>
        {
            Farm.Skip(7200);
            Hands.WaitUntil(static () => Voyages.Boat.IsWaitTakeReward, 20);
            OpenWindowOf(Voyages.Boat);
        });
        Stop<UICityDelivery>("round", "round-post");
        Then<UICityDelivery>("round-door", static () => Voyages.Press(Get<UICityDelivery>().SceneObject.GetBelow<DeliveryTargetPinPoint>().SceneObject, "Body"));
        Stop<UIRowOrders>("picnic", static () => OpenWindowOf(Valley.Create("picnic-table")));
    }

    void Trade()
    {
        Stop<UIMobsInterface>("guest", static () =>
        {
            Gate.WaitUntil(static () => Gate.Guests.Count > 0);
            OpenWindowOf(Gate.Guests[0]);
        });
        Stop<StallWindow>("stall", static () => Get<StallWindow>().Open(Market.Stall));
        Then<StallWindow>("stall-picked", static () => Market.Pick("corn"));
        Stop<UIStorage>("trader-picker", static () =>
        {
            OpenTrader(tab: 1);
            Hands.Tap(Market.Boxes()[0].SceneObject);
            Market.Pick("apple");
        });
        Stop<UIMarketInterface>("trader-selling", static () => OpenTrader(tab: 1));
        Stop<UIMarketInterface>("trader", static () => OpenTrader(tab: 0));
    }

    static void OpenTrader(int tab)
    {
        OpenWindowOf("trader-wagon");
        // OpenWindowOf does not wait for the window it opens, so it gets time to settle before a
        // tab is chosen.
        Play.Wait(SettlingTime);
        Market.ChooseTab(tab);
    }

    void Pet()
    {
        var pet = Valley.Find<EntityPet>("kennel");
        Stop<UIPetMetrics>("pet-care", () => OpenWindowOf(pet));
        Stop<UIPetDailyRewards>("pet-choice", () =>
        {
            OpenWindowOf(pet);
            Play.Wait(1.5f);
            CaringForPretzel.Feed(pet);
            CaringForPretzel.Feed(pet);
            CaringForPretzel.Brush(pet, 12);
            Play.Wait(3);
            Farm.Skip(5 * 3600);
            Play.Wait(1);
            // Opens the kennel again until the choice is the uppermost window. If it is there at
            // once, no round runs. After three rounds the loop just ends, and Then still waits up
            // to 6 for the window.
            for (var taps = 0; taps < 3 && Hands.Window is not UIPetDailyRewards; taps++)
            {
                CloseWindows();
                OpenWindowOf(pet);
                Play.Wait(1);
            }
        });
    }

    void Wheel()
    {
        Stop<UIRoulette>("wheel", "fair-wheel");
        Then<UIRoulette>("wheel-prize", static () =>
        {
            Hands.Tap("Spin");
            // The wheel's window is open already, so the wait in Then ends at once. Only this one
            // holds the picture back until there is a prize to take.
            Hands.WaitUntil(static () => Hands.Find("Take") != null, 20);
        });
    }
}
