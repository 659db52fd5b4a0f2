namespace Vantor.Game;

/// <summary>Shows in the reward box what a trigger has given from a lootbox that it opened without the lootbox window.</summary>
public class LootboxTriggerListener : SceneComponent
{
    [Stored, Description("left out, the reward box of the scene's interface")]
    UIRewardBox window;

    public void OnCallTrigger(TriggerData data)
    {
        // A second draw from the generator would show other items than the player has received.
        if (data.Controller is not TCOpenLootbox opener || opener.TakeUnshownReward() is not { Length: > 0 } items)
            return;
        IRewardWindow box = window != null ? window : GUIManager.Instance.GetWindow<UIRewardBox>();
        box.Show(items, null, "");
    }

    protected override void WhenCreated() => TriggerData.OnCallTrigger += OnCallTrigger;

    protected override void WhenDestroyed() => TriggerData.OnCallTrigger -= OnCallTrigger;
}
