namespace Vantor.Game;

/// <summary>The album's hint, which lists the items of a bonus or explains the bar. The next release of the pointer closes it.</summary>
public class UICollectionHint : SceneComponent, IViewModel
{
    const int ItemsMode = 0, InfoMode = 1;

    [Description("is moved to what it explains")]
    public SceneObject hint;

    Transform hintTransform;
    bool isOpened;

    public BDList<Item> RewardItems { get; } = new();
    public BDNumber HintMode { get; } = new();

    public void ShowItems(UIItemCollectionsAdditionalRewardView view)
    {
        if (view == null)
            return;
        hintTransform = view.Transform;
        HintMode.Value = ItemsMode;
        RewardItems.Replace(view.DataContext.Rewards);
        Show();
    }

    public void ShowInfo(Transform target)
    {
        if (target == null)
            return;
        hintTransform = target;
        HintMode.Value = InfoMode;
        Show();
    }

    public void Show()
    {
        Hide();
        StopAllCoroutines();
        isOpened = false;
        hint.Transform.Position = hintTransform.Position;
        hint.SetActive(true);
        PressGuard.MarkHint(hint);
        StartCoroutine(MarkOpened());
    }

    public void Hide() => hint.SetActive(false);

    protected override void EveryFrame()
    {
        if (!isOpened || !Pointer.WentUp || PressGuard.IsLate)
            return;
        isOpened = false;
        Hide();
    }

    protected override void WhenDisabled() => Hide();

    /// <summary>Waits a frame, so that the tap that opened the hint does not close it.</summary>
    IEnumerator MarkOpened()
    {
        yield return null;
        isOpened = hint.ActiveSelf;
    }
}
