namespace Vantor.Game;

/// <summary>Shows a bubble over a delivery building while a reward waits.</summary>
public class DeliveryTransportBubbleCreator : DeliveryRewardView
{
    [Stored] Sprite sprite;
    [Stored] BubbleType bubbleType = BubbleType.Icon;
    [Stored] int dropBubblePriority = -1;

    readonly ReadyBubble bubble = new();

    protected override void Refresh()
    {
        if (owner.IsWaitTakeReward)
            bubble.Show(owner, sprite, bubbleType, dropBubblePriority);
        else
            bubble.Remove();
    }
}
