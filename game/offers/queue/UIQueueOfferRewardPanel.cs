namespace Vantor.Game;

/// <summary>Shows what a link has given, until the player confirms it.</summary>
public class UIQueueOfferRewardPanel : SceneComponent, IViewModel
{
    public BDAction TakeButton { get; } = new();
    public BDList<Item> Rewards { get; } = new();

    public void Init(QueueOfferElement element, Action onCloseRewardPanel)
    {
        if (element?.Rewards is not { Count: > 0 } rewards)
            return;
        Rewards.Replace(rewards);
        TakeButton.Value = () =>
        {
            TakeButton.Value = null;
            element.ExecutePostCollect();
            onCloseRewardPanel();
        };
    }
}
