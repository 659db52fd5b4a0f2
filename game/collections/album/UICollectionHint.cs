namespace Vantor.Game;

/// <summary>The album's hint, which lists the items of a bonus or explains the bar. The next release of the pointer closes it.</summary>
public class UICollectionHint : SceneComponent, IViewModel
{
    const int ItemsMode = 0, InfoMode = 1;

    [Description("is moved to what it explains")]
    public SceneObject hint;

    [Stored, MayBeLeftOut, Description("the bonus markers whose buttons show their items here")] GUIList markers;

    Transform hintTransform;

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
        hint.Transform.Position = hintTransform.Position;
        hint.SetActive(true);
        PressGuard.MarkHint(hint);
    }

    public void Hide() => hint.SetActive(false);

    protected override void WhenCreated() => markers.OnAddItem += marker =>
        marker.SceneObject.GetBelow<Button>().Clicks.Add(() => ShowItems((UIItemCollectionsAdditionalRewardView)marker));

    protected override void EveryFrame()
    {
        if (PressGuard.EndsHint)
            Hide();
    }

    protected override void WhenDisabled() => Hide();
}
