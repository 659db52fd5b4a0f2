namespace Vantor.Game;

/// <summary>Shows a present from the end of a trip until its rewards are taken.</summary>
public class PresentBoxController : DeliveryRewardView
{
    [Stored] SceneObject presentBox;

    protected override void Refresh() => presentBox.SetActive(owner.IsTimerFinished && owner.IsWaitTakeReward);
}
