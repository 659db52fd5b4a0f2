namespace Vantor.Game;

/// <summary>Shows whether a market is earning, and the rewards that wait.</summary>
public class EntityMarketIndikator : SceneComponent
{
    public enum RewardMode : byte
    {
        NoReward = 0,
        SmallReward = 1,
        RichReward = 2,
    }

    public enum ProducingMode : byte
    {
        Stopped = 0,
        Working = 1,
    }

    const string DropGroupName = "ind";

    [Stored] EntityMarketView view;
    [Stored] BubbleType bubbleType = BubbleType.Drop;
    [Stored, Description("the picture in the bubble")] Sprite sprite;
    [Stored] int dropBubblePriority = -1;
    [Stored, Description("its modes are NoReward, SmallReward and RichReward")] ModeSwitcher modeSwitcherReward;
    [Stored, Description("the number of waiting rewards from which they count as rich")] int richRewardValue = 1;
    [Stored, Description("its modes are Stopped and Working")] ModeSwitcher modeSwitcherProducing;

    public BubbleNode bubbleNode => view.owner == null ? null : view.owner.BubbleNode;

    protected override void WhenEnabled()
    {
        view.OnInit += Refresh;
        MarketController.OnStartProduction += OnChanged;
        MarketController.OnStoppedProduction += OnChanged;
        MarketController.OnTakeReward += OnChanged;
        Refresh();
    }

    protected override void WhenDisabled()
    {
        view.OnInit -= Refresh;
        MarketController.OnStartProduction -= OnChanged;
        MarketController.OnStoppedProduction -= OnChanged;
        MarketController.OnTakeReward -= OnChanged;
    }

    void OnChanged(EntityMarket market)
    {
        if (market == view.owner)
            Refresh();
    }

    void Refresh()
    {
        if (bubbleNode == null)
            return;
        var (market, waiting) = (view.owner, view.owner.completedRewards);
        modeSwitcherProducing.Mode = (int)(MarketController.IsTimerRun(market) ? ProducingMode.Working : ProducingMode.Stopped);
        modeSwitcherReward.Mode = (int)(waiting == 0 ? RewardMode.NoReward
            : waiting >= Math.Min(richRewardValue, market.maxRewards) ? RewardMode.RichReward : RewardMode.SmallReward);
        if (waiting == 0)
            bubbleNode.GroupRemove(DropGroupName);
        else if (bubbleNode.GroupFind(DropGroupName) == null)
            bubbleNode.GroupAdd(DropGroupName, dropBubblePriority).Icon(sprite, bubbleType).AddOnClick(view.OnTap);
    }
}
