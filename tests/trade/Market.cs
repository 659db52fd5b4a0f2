namespace Cloverfold.Tests;

/// <summary>Plays the stall and the wagon in the real valley.</summary>
static class Market
{
    public static EntityMarket Stall => Valley.Find<EntityMarket>("market-stall");

    public static EntityTrader Wagon => Valley.Find<EntityTrader>("trader-wagon");

    public static double Coins => Farm.Owned("coin");

    /// <summary>Starts a game at level 10 with both mended, 5000 coins and 100 more gems.</summary>
    public static void Open()
    {
        Farm.Open(10);
        Valley.OpenAllLand();
        ComponentRepairable.MakeRepaired(Stall);
        ComponentRepairable.MakeRepaired(Wagon);
        // A new view has its handcart at home, so the test need not wait for it.
        Wagon.ViewObjectDestroy();
        Wagon.ViewObjectCreate();
        Farm.Give("coin", 5000);
        Farm.Give("gem", 100);
    }

    /// <summary>Taps the cell of a good in the open window.</summary>
    public static void Pick(string good) =>
        Hands.Tap(Hands.Window.SceneObject.GetAllBelow<ItemPrefab>().Find(cell => cell.Entry == Farm.Good(good)).SceneObject);

    /// <summary>Waits until the boxes of the wagon's window have appeared, and returns them.</summary>
    public static List<MarketBoxItem> Boxes()
    {
        Play.Wait(0.8f);
        return Hands.Opened<UIMarketInterface>().SceneObject.GetAllBelow<MarketBoxItem>();
    }

    public static void ChooseTab(int index) => Hands.Tap(Hands.Window.SceneObject.GetAllBelow<TabItem>()[index].SceneObject);

    public static void WaitForHandcart() => Assert.True(Hands.WaitUntil(static () => Wagon.IsSold, 25));
}
