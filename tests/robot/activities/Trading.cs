namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Collects the coins at the stall and the wagon, sells what there is too much of, and buys what the farm lacks.</summary>
sealed class Trading : Activity
{
    public override Turns Turn => Turns.Collecting;

    static EntityMarket Stall => Usable<EntityMarket>().FirstOrDefault();

    static EntityTrader Wagon => Usable<EntityTrader>(static wagon => wagon.IsSold).FirstOrDefault();

    public override bool Act() => Collect() | VisitStall() | Buy() | SellSurplus();

    public override bool Sell(ItemData good, int count) => SellAtStall(good, count) || SendToMarket(good, count);

    static bool IsGoal(string text) => Goals.Open.Any(line => line.Text == text.Localize());

    /// <summary>Goes through the storages and their tabs until the good is shown, and taps it.</summary>
    static void Pick(ItemData good, Action nextStorage)
    {
        for (var storages = 0; storages < 3 && UIStorageBase.TargetStorage != PlayerItems.Current.GetStorage(good); storages++)
            nextStorage();
        var window = Hands.Window.SceneObject;
        foreach (var tab in window.GetAllBelow<TabItem>().TakeWhile(_ => Cell() == null))
            Hands.Tap(tab.SceneObject);
        Hands.Tap(Hands.ScrollTo(window.GetBelow<ScrollView>(), Cell));

        SceneObject Cell() => window.GetAllBelow<ItemPrefab>().Find(cell => cell.Entry == good) is var cell && cell != null ? cell.SceneObject : null;
    }

    static List<MarketBoxItem> OpenWagon(UIMarketInterface.Mode tab)
    {
        Hands.Tap(Wagon);
        var window = Hands.Opened<UIMarketInterface>().SceneObject;
        Hands.Tap(window.GetAllBelow<TabItem>()[(int)tab].SceneObject);
        Play.Wait(1);
        return window.GetAllBelow<MarketBoxItem>();
    }

    bool Collect()
    {
        EntityBase paying = Stall is { completedRewards: > 0 } ? Stall : Wagon is { IsPendingReward: true } ? Wagon : null;
        return paying != null && Try("collects the coins of " + paying.name, () =>
        {
            var coins = Owned("coin");
            Hands.Tap(paying);
            return Owned("coin") > coins;
        });
    }

    /// <summary>The handcart does not stand idle while there is too much of something.</summary>
    bool SellSurplus() => Wagon is { IsPendingReward: false, IsSaleRunning: false } wagon
        && ItemDatabase.Instance.Entries.OfType<ItemData>().Where(good => good.Weight > 0 && wagon.GetMaxSellCount(good) > 0).MaxBy(Needs.Surplus) is { } most
        && Needs.Surplus(most) >= 5 && SendToMarket(most, 5);

    bool VisitStall() => Stall != null && IsGoal("stall_goal") && Try("looks at the stall", () =>
    {
        Hands.Tap(Stall);
        return Hands.Window is StallWindow;
    });

    bool Buy()
    {
        if (Wagon is not { IsPendingReward: false } wagon)
            return false;
        var isGoal = IsGoal("trader_goal");
        var index = wagon.Items.FindIndex(offer => wagon.CanBuy(offer) == EntityTrader.Result.Success
            && (isGoal || (Needs.Surplus(offer.Data) < 0 && offer.Data.GotTag("material") && offer.PriceItem.Count * 5 < Owned("coin"))));
        return index is >= 0 and < 8 && Try("buys " + wagon.Items[index], () =>
        {
            var offer = wagon.Items[index];
            Hands.Tap(OpenWagon(UIMarketInterface.Mode.Buy)[index].SceneObject);
            return offer.IsBought;
        });
    }

    bool SellAtStall(ItemData good, int count) =>
        Stall is { completedRewards: 0 } stall && MarketController.CanSellItems(stall) && Try($"sells {good.ObjectName} at the stall", () =>
        {
            var owned = Owned(good);
            Hands.Tap(stall);
            Pick(good, static () => Hands.Tap(Hands.Opened<StallWindow>().SceneObject.GetAllBelow<UIStorageTabView>().Find(static tab => !tab.IsSelected.Value).SceneObject));
            for (var picked = 1; picked < Math.Min(count, stall.sellSlots - stall.soldItems); picked++)
                Hands.Tap("More");
            Hands.Tap("Send");
            return Owned(good) < owned;
        });

    bool SendToMarket(ItemData good, int count) =>
        Wagon is { IsPendingReward: false } wagon && wagon.GetMaxSellCount(good) > 0 && Try($"sends {good.ObjectName} to market", () =>
        {
            var amount = Math.Min(count, wagon.GetMaxSellCount(good));
            Hands.Tap(OpenWagon(UIMarketInterface.Mode.Sell)[0].SceneObject);
            Pick(good, static () => Hands.Tap("Next"));
            for (var picked = 1; picked < amount; picked++)
                Hands.Tap("More");
            Hands.Tap("Send");
            Hands.Tap("Action");
            return wagon.IsSaleRunning;
        });
}
