namespace Vantor.Game;

/// <summary>Shows the items of a reward until the pointer is next released.</summary>
public class UIRoomRewardHint : SceneComponent
{
    /// <summary>For so many seconds a release is taken for the tap that opened the hint.</summary>
    const float OpeningTime = 0.1f;

    [Stored] GUIList rewardItems;

    double openTime;

    /// <param name="target">Where it appears. It stays in place without one.</param>
    public void Init(Item[] rewards, Transform target)
    {
        Hide();
        if (rewards is not { Length: > 0 })
            return;
        openTime = FrameTime.ExactRealNow + OpeningTime;
        if (target != null)
            Transform.Position = target.Position;
        PressGuard.MarkHint(SceneObject);
        SceneObject.SetActive(true);
        rewardItems.ShowItems(rewards);
    }

    public void Hide() => SceneObject.SetActive(false);

    protected override void EveryFrame()
    {
        if (Pointer.WentUp && !PressGuard.IsLate && FrameTime.ExactRealNow > openTime)
            Hide();
    }
}
