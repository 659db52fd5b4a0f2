namespace Vantor.Game;

/// <summary>Shows the needs of a pet on the map, and counts the strokes over it.</summary>
public class MetricsViewController : PetViewController<MetricsState>
{
    [Stored] MetricsAnimation[] animations = [];
    [Stored] VisibleItem[] visibleItems = [];
    [Stored, Description("the parts of the pet that can be stroked")] SwipeTarget[] targets = [];
    [Stored, Description("the picture in the bubble that asks for care")] Sprite caressIcon;
    [Stored, Description("optional: is stopped while the player cares for the pet")] TownUnit townUnit;

    public IReadOnlyList<SwipeTarget> Targets => targets;

    public override void Init(EntityBase entity, EntityData data)
    {
        base.Init(entity, data);
        if (IsActive || owner == null || !owner.IsRepaired || state == null)
            return;
        foreach (var metric in state.Metrics)
            SwitchVisibleItems(metric);
    }

    public bool IsTarget(SceneObject part) => Array.Exists(targets, target => target.SceneObject == part);

    /// <param name="touched">The object under the pointer, or null.</param>
    public void Swipe(SceneObject touched)
    {
        foreach (var target in targets)
            if (target.SceneObject != touched)
                target.Leave();
            else if (target.TrySwipe() && IsActive)
                state.MakeSwipe();
    }

    public void MoveStop()
    {
        if (townUnit != null && townUnit.IsMoving)
            townUnit.Stop();
    }

    protected override void Activate()
    {
        base.Activate();
        MetricsState.OnStateChanged += OnMetricStateChanged;
        foreach (var metric in state.Metrics)
            OnMetricStateChanged(state, metric);
        if (caressIcon != null)
            InitBubble("care", BubbleType.Drop, caressIcon);
    }

    protected override void Deactivate()
    {
        base.Deactivate();
        MetricsState.OnStateChanged -= OnMetricStateChanged;
        // The feed that ends the care is announced only after the pet has left the state.
        if (owner != null && !owner.IsDestroyed && owner.ActiveState != state)
            foreach (var metric in state.Metrics)
                SwitchVisibleItems(metric);
    }

    void SwitchVisibleItems(MetricSettings metric)
    {
        if (metric.IsSwipeType)
            return;
        foreach (var visible in visibleItems)
            visible.SetActive(!IsActive || state.ItemPresent(visible.Item.ID));
    }

    void OnMetricStateChanged(MetricsState changed, MetricSettings metric)
    {
        if (changed != state)
            return;
        SwitchVisibleItems(metric);
        if (Array.Find(animations, one => one.Name == metric.Type) is not { } found)
            return;
        MoveStop();
        animator.SetTrigger(found.Animation);
    }
}
