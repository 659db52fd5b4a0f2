namespace Vantor.Samples;

/// <summary>Pays some rewards and opens a window that offers them once more.</summary>
public sealed class DoubleRewardSample : SceneComponent
{
    public Item[] Rewards = [];

    public void OfferAll() => GUIManager.Instance.GetWindow<UIDoubleReward>().Show(Pay(), "double_reward", "Default");

    public void OfferEach() => GUIManager.Instance.GetWindow<UIDoubleRewardByItem>().Show(Pay(), "Default");

    Item[] Pay()
    {
        // Videos are offered from this level on.
        Player.Current.level = Math.Max(Player.Current.level, 4);
        PlayerItems.Current.AddItems(Rewards, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        return Rewards;
    }
}
