/*
 * Copies an objective's line into bindable values whenever the objective reports progress. Init
 * sets the objective and WhenEnabled finds the object to float over; they may come in either
 * order, as the subscription is made once the bubble is both enabled and has an objective.
 * WhenDisabled ends it.
 */
namespace Vantor.SDK;

/// <summary>Shows an objective over its target on the map, and follows its progress.</summary>
public class ObjectiveBubble : Bubble, IClickable, IPointerClick, IViewModel
{
    Action<ObjectiveBubble> onTapAction;

    /// <summary>The object that it floats over.</summary>
    public Transform Root { get; private set; }

    public BDObject<QuestLogic> Quest { get; } = new();
    public BDObject<QuestActions.Objective> Objective { get; } = new();
    public BDSprite Icon { get; } = new();
    public BDString Text { get; } = new();
    public BDBool CanShow { get; } = new();
    public BDNumber Progress { get; } = new();
    public BDNumber MaxProgress { get; } = new();

    /// <summary>The progress as it is written, such as "1/2".</summary>
    public BDString Count { get; } = new();

    /// <param name="onTap">Without it, a tap shows the objective's target.</param>
    public void Init(QuestLogic objective, Action<ObjectiveBubble> onTap)
    {
        // Must come before Quest changes, because it detaches from the objective held there;
        // otherwise the old one would go on updating this bubble.
        Unsubscribe();
        (Quest.Value, onTapAction) = (objective, onTap);
        if (IsActiveAndEnabled)
            Subscribe();
    }

    public virtual void OnTap()
    {
        // The handler given to Init replaces the default; the camera moves to Root only if the
        // objective can't show its target.
        if (onTapAction != null)
            onTapAction(this);
        else if (Quest.Value != null && Quest.Value.CanShow)
            Quest.Value.Show();
        else if (Root != null)
            GameCamera.Instance.Show(Root);
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!e.Dragging)
            OnTap();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (!IsActiveAndEnabled)
            return;
        // Looked up only while unset: a sized component above comes first, then the owner's
        // transform.
        if (Root == null)
            Root = SceneObject.GetAbove<ISizeDefine>() is SceneComponent sized ? sized.Transform : Owner != null ? Owner.Owner.Transform : null;
        Subscribe();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Unsubscribe();
    }

    void Subscribe()
    {
        if (Quest.Value == null)
            return;
        // Fills the values at once, as the event only reports later changes.
        Update();
        Quest.Value.OnProgressUpdate += Update;
    }

    void Unsubscribe()
    {
        if (Quest.Value != null)
            Quest.Value.OnProgressUpdate -= Update;
    }

    void Update()
    {
        // A hidden line leaves the last values in place.
        if (Quest.Value.GetFinalObjectivesInfo() is not { } line)
            return;
        Icon.Value = line.Icon;
        Text.Value = line.Text;
        CanShow.Value = line.CanShow;
        Progress.Value = line.Progress;
        MaxProgress.Value = line.MaxProgress;
        Count.Value = $"{line.Progress}/{line.MaxProgress}";
        Objective.Value = line;
    }
}
