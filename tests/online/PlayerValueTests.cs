namespace Cloverfold.Tests;

public class PlayerValueTests
{
    [PlayTest]
    public void Purchases_add_up_cross_each_threshold_once_and_survive_a_restart()
    {
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 10, 0, 0);
        StartServices();
        StartPlayer();
        PlayerValue.FindBundle = id => new Bundle(id);
        var reached = new List<int>();
        PlayerValue.OnValueReached += reached.Add;

        Buy("4", isValid: false);
        Assert.False(PlayerValue.Current.isPaying);
        FrameTime.UtcNow += TimeSpan.FromDays(4);
        Buy("5", isValid: true);
        Buy("12", isValid: false);
        Assert.Equal([1, 2, 3, 5, 8, 10, 15, 20], reached);

        Restart();
        var value = PlayerValue.Current;
        Assert.Equal((true, 5f, 21f, 17f, 21f), (value.isPaying, value.MaxPayment, value.CrudeLTV, value.CrudeLTVDays(3), value.CrudeLTVDays(0)));
        Assert.Equal((3, 1, 12, 38), (value.GetBuyCount(""), value.GetBuyCount("bundle 5"), value.GetBuySum("5"), value.GetBuySum("")));
        Assert.Equal(PlayerValue.SpendingValue.PayingCustomer, value.SpendingCategory);
        PlayerValue.IsSubscribed = product => product == "5";
        Assert.Equal(PlayerValue.SpendingValue.CurrentSubscriber, value.SpendingCategory);

        static void Buy(string product, bool isValid)
        {
            PlayerValue.Current.PurchaseValidated(product, 0.125f, "EUR", isValid);
            var bundle = new GoodsData();
            bundle.SetPrice(float.Parse(product));
            GoodsController.CallBuyEvent(bundle);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void The_sum_of_gem_changes_keeps_its_fraction_over_a_restart()
    {
        Valley.Open();
        PlayerValue.Current.Deserialize(new JsonObject { ["gem"] = "2.5" });
        PlayerItems.Current.AddItem(new Item(Item.GemID, 7));
        PlayerItems.Current.RemoveItem(new Item(Item.GemID, 3));
        PlayerItems.Current.AddItem(new Item(Item.CoinID, 100));
        Valley.Reopen();
        Assert.Equal("6.5", PlayerValue.Current.Serialize()["gem"]);
    }

    /// <summary>A bundle whose product id is its price.</summary>
    internal sealed record Bundle(string Product) : IPricedBundle
    {
        public string GetID() => "bundle " + Product;
        public float GetPrice() => float.Parse(Product);
    }
}
