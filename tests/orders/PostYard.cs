namespace Cloverfold.Tests;

/// <summary>Plays the post yard in the real valley. Call <see cref="Farm.Open"/> first.</summary>
static class PostYard
{
    public static EntityDelivery Yard => Valley.Find<EntityDelivery>("post-yard");
    public static CargoTransportController Truck => Yard.GetViewComponentInChildren<CargoTransportController>();
    public static UIOrdersInterface Window => UIOrdersInterface.Instance;

    public static void OpenWindow()
    {
        Valley.Tap(Yard);
        Play.Wait(0.4f);
        Assert.True(Window.IsOpened);
    }

    public static void Press(string button)
    {
        Play.Tap(button);
        Play.Wait(0.4f);
    }

    /// <summary>Gives the player an order's goods and sends it, without the window.</summary>
    public static void Send(QuestInfo order)
    {
        PlayerItems.Current.AddItems(order.Tasks, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        DeliveryController.CompleteRequest(Yard, order);
    }

    public static void WaitForTruck(CargoTransportController.States state, float mostSeconds = 15)
    {
        for (var waited = 0f; Truck.State.Value != state; waited += 0.05f)
        {
            Assert.True(waited < mostSeconds, $"The truck is {Truck.State.Value}, not {state}.");
            Play.Wait(0.05f);
        }
    }
}
