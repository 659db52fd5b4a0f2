namespace Vantor.Game;

/// <summary>A bundle at a discount, for a while. Buying it ends the offer.</summary>
public class SpecialOffer : LimitedOffer<SpecialOfferOptions>
{
    IGoodsBundle mainBundle;
    Moment endTime;

    /// <summary>Null when no bundle suits the player.</summary>
    public IGoodsBundle MainBundle => mainBundle ??=
        GoodsController.GetByID(PlayerValue.Current != null ? Options.MainBundle.GetByItem(PlayerValue.Current) : Options.MainBundle.Values.First()?.Tag);

    public IGoodsBundle BaseBundle => GoodsController.GetByID(Options.BaseBundle);

    /// <summary>The discount in percent, or -1 without a full price to compare.</summary>
    public int SaleAmount => BaseBundle?.GetPrice() is > 0 and var fullPrice ? (int)(100 - MainBundle.GetPrice() / fullPrice * 100) : -1;

    public bool IsFirstItemMain => Options.IsFirstItemMain;
    public int OfferTime => Options.OfferTime;
    public int MaxBuyCount => Options.MaxBuyCount;
    public override long EndTime => endTime;

    public int GetBuyCount()
    {
        var count = 0;
        foreach (var value in Options.MainBundle.Values)
            count += PlayerValue.Current.GetBuyCount(value.Tag);
        return count;
    }

    public override bool IsAvailable() => MainBundle != null && (MaxBuyCount < 1 || GetBuyCount() < MaxBuyCount);

    public override void OnActivated()
    {
        if ((endTime > 0 && endTime < Clocks.time) || MainBundle == null)
        {
            Deactivate();
            return;
        }
        if (endTime == 0)
            endTime = Clocks.time + OfferTime;
        QueueEnd();
        GoodsController.OnPurchase += OnBundlePurchased;
        base.OnActivated();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        GoodsController.OnPurchase -= OnBundlePurchased;
        Delay.RemoveQueue(this);
        (mainBundle, endTime) = (null, 0);
    }

    public override JsonObject Serialize()
    {
        var data = new JsonObject(base.Serialize()) { ["t"] = endTime };
        if (MainBundle != null)
            data["bid"] = MainBundle.GetID();
        return data;
    }

    public override void Deserialize(JsonObject data) => (endTime, mainBundle) = (data.Get<Moment>("t", -1), FindBundleByTag(data.Get("bid", "")));

    IGoodsBundle FindBundleByTag(string tag) => Array.Exists(Options.MainBundle.Values, value => value.Tag == tag) ? GoodsController.GetByID(tag) : null;

    void OnBundlePurchased(IGoodsBundle bundle)
    {
        if (bundle == MainBundle)
            Deactivate();
    }
}
