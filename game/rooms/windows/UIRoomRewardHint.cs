namespace Vantor.Game;

/// <summary>Shows the items of a reward until the pointer is next released.</summary>
public class UIRoomRewardHint : SceneComponent
{
    [Stored] GUIList rewardItems;

    /// <param name="target">Where it appears. It stays in place without one.</param>
    public void Init(Item[] rewards, Transform target)
    {
        Hide();
        if (rewards is not { Length: > 0 })
            return;
        if (target != null)
            Transform.Position = target.Position;
        PressGuard.MarkHint(SceneObject);
        SceneObject.SetActive(true);
        rewardItems.ShowItems(rewards);
    }

    public void Hide() => SceneObject.SetActive(false);

    protected override void EveryFrame()
    {
        if (PressGuard.EndsHint)
            Hide();
    }
}
