namespace Vantor.Game;

/// <summary>Shows a chain as a zigzag path in two rows, and the reward of each link that is taken.</summary>
public class UIQueueOffer : LimitedOfferWindowBase<QueueOffer>, IViewModel
{
    public enum OfferState { Default = 0, Reward = 1 }

    [Stored] UIQueueOfferRewardPanel rewardPanel;

    /// <summary>The upper row, and then the lower one.</summary>
    public BDList<QueueOfferElement> Elements { get; } = new();

    public BDEnum<OfferState> OfferMode { get; } = new();

    protected override bool TryInit(ILimitedOffer started)
    {
        if (!base.TryInit(started))
            return false;
        static bool IsUpper(QueueOfferElement link) => link.Index % 4 is 0 or 3;
        Elements.Replace([.. offer.Elements.FindAll(IsUpper), .. offer.Elements.FindAll(static link => !IsUpper(link))]);
        QueueOffer.OnElementPurchased += ShowReward;
        return true;
    }

    protected override void Deinit()
    {
        QueueOffer.OnElementPurchased -= ShowReward;
        if (offer != null)
            Elements.Clear();
        OfferMode.Value = OfferState.Default;
        base.Deinit();
    }

    void ShowReward(QueueOfferElement link)
    {
        if (link.Offer != offer)
            return;
        if (link.Rewards.Count == 0)
        {
            link.ExecutePostCollect();
            return;
        }
        OfferMode.Value = OfferState.Reward;
        rewardPanel.Init(link, () => OfferMode.Value = OfferState.Default);
    }
}
