namespace Vantor.Game;

/// <summary>Sells energy for a video or for gems. It opens when a source cannot be paid, and the price grows with each purchase of a day.</summary>
public class UIBuyEnergy : WindowBase
{
    const string SaveKey = "en_wnd";

    [Stored, Id(typeof(ItemDatabase))] int energyItem = -1;
    [Stored, Description("the cells of the two offers; the first is hidden without a video")] ItemPrefab adsEnergy, rubyEnergy;
    [Stored] Button adsButton, rubyButton;
    [Stored] Text priceText;
    [Stored, Description("the energy that a video gives")] int energyForAds = 20;
    [Stored, Description("the energy that a purchase gives")] int energyForRuby = 100;
    [Stored, Description("the price in gems; C is the number of today's purchases")] Expression expressionRubyPrice = new();
    [Stored, Description("the ad tag of the video, and the name of the purchase in the statistics")] string adTag = "energy";

    readonly OfToday<int> buyingCount = new();

    Item Price => new(Item.Gem, expressionRubyPrice.Evaluate(new Expression.Arg("C", buyingCount.Value)));

    public override void OnOpen()
    {
        adsEnergy.SceneObject.SetActive(AdsVantor.RewardVideoReady(adTag));
        adsEnergy.Init(energyItem, $"{energyForAds}", false);
        rubyEnergy.Init(energyItem, $"{energyForRuby}", false);
        priceText.text = $"{Price.Count}";
    }

    protected override void WhenCreated()
    {
        PlayerData.SerializationSubscribe<JsonObject>(SaveKey, _ => new JsonObject { ["c"] = buyingCount.Value },
            (player, data) => buyingCount.Value = player.IsDateChanged ? 0 : data.Get("c", 0));
        ToolBoxState.OnTapDecline += _OpenFromUI;
        adsButton.Clicks.Add(WatchVideo);
        rubyButton.Clicks.Add(Buy);
    }

    protected override void WhenDestroyed()
    {
        PlayerData.SerializationUnsubscribe(SaveKey);
        ToolBoxState.OnTapDecline -= _OpenFromUI;
        base.WhenDestroyed();
    }

    void WatchVideo()
    {
        if (IsOpened)
            AdsVantor.ShowRewardVideo(isWatched =>
            {
                if (isWatched)
                    AddEnergy(energyForAds);
            }, adTag);
    }

    void Buy()
    {
        if (IsOpened)
            Payment.Pay(Price, () =>
            {
                buyingCount.Value++;
                AddEnergy(energyForRuby);
            }, null, SceneObject, adTag);
    }

    void AddEnergy(int count)
    {
        PlayerItems.Current.AddItem(energyItem, count, SceneObject, ProcessMethod.NoCheck);
        Close();
    }
}
