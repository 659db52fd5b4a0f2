namespace Vantor.Game;

/// <summary>The rewards of one delivered order. A video doubles them once.</summary>
public class UIDeliveryCollectItem : GUIItem, IViewModel
{
    const float MessageSeconds = 2.5f;

    [Stored, Description("the ad tag of the video")] string actionID = "";

    public event Action<UIDeliveryCollectItem> OnAdsBoost;

    public BDList<Item> Items { get; } = new();
    public BDBool IsBoosted { get; } = new();
    public BDAction BoostRewards { get; } = new();
    public BDBool CanBoostRewards { get; } = new();

    public void Init(Item[] items)
    {
        IsBoosted.Value = false;
        UpdateCanBoost();
        Items.Value = [.. items];
        Init();
    }

    public void UpdateCanBoost() => CanBoostRewards.Value = !IsBoosted.Value && AdsVantor.RewardVideoReady(actionID);

    public void OnAdsButton() => AdsVantor.ShowRewardVideo(OnVideoEnded, actionID);

    internal void Boost()
    {
        if (IsBoosted.Value)
            return;
        IsBoosted.Value = true;
        UpdateCanBoost();
        Items.Value = [.. new List<Item>(Items.Value).ConvertAll(static item => new Item(item.id, item.Count * 2))];
    }

    protected override void WhenCreated() => BoostRewards.Value = OnAdsButton;
    protected override void WhenEnabled() => AdsVantor.OnVideoReady += UpdateCanBoost;
    protected override void WhenDisabled() => AdsVantor.OnVideoReady -= UpdateCanBoost;

    void OnVideoEnded(bool isWatched)
    {
        if (!isWatched)
        {
            SoaringText.Show("ads_skipped".Localize(), MessageSeconds);
            return;
        }
        Boost();
        OnAdsBoost?.Invoke(this);
    }
}
