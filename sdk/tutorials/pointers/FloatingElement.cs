namespace Vantor.SDK;

/// <summary>A pooled pointer of <see cref="FloatingGUI"/>. It stays on a target, or moves along a path of targets.</summary>
[Needs(typeof(Canvas), typeof(AlphaTween))]
public partial class FloatingElement : SpawnableProp
{
    const float FadeSeconds = 0.2f, FlightSeconds = 0.9f, HighestStart = 0.8f;

    static readonly TargetElement nullTarget = new(null, Vector3.Zero, null);

    protected readonly List<TargetElement> Targets = [];

    /// <summary>The pointer raises its events for this owner; it may be null.</summary>
    protected object owner;

    Vector3 ownScale;
    AlphaTween alphaTweener;
    Canvas ownCanvas;
    Vector2 flightStart;
    double flightBegan = double.MinValue;

    /// <summary>An arrow has bounced once, or a hand has finished its path. The argument is the owner.</summary>
    public static event Action<object> OnCycleEnd;

    /// <summary>The argument is the owner.</summary>
    public static event Action<object> OnHidden;

    /// <summary>False while another pointer has the focus.</summary>
    public bool IsActive { get; set; } = true;

    /// <summary>The owner's visibility flag.</summary>
    public bool IsVisible { get; set; } = true;

    /// <summary>The position on the path: the whole part picks a target, the fraction blends towards the next.</summary>
    public float CurrentTarget
    {
        get;
        set => field = Math.Clamp(value, 0, Math.Max(Targets.Count - 1, 0));
    }

    public Transform Target => GetTarget(0).Target;
    public Vector3 Offset => GetTarget(0).Offset;
    public CoordSpace Space => GetTarget(0).Space;

    /// <summary>The target under which the layer has filed it.</summary>
    internal Transform AnchorKey { get; set; }

    /// <summary>The pointer is placed in the local coordinates of this rectangle.</summary>
    protected RectTransform canvasRectT => (RectTransform)Transform.Parent;

    /// <summary>Converts a position to the local coordinates of a rectangle. In the interface the offset is in canvas units.</summary>
    public static Vector2 GetPosition(Vector3 position, Vector3 offset, RectTransform canvas, CoordSpace space = CoordSpace.WorldSpace)
    {
        var isInterface = space == CoordSpace.UISpace;
        var screen = isInterface ? GUIManager.PositionConvert(position, space, CoordSpace.ScreenSpace)
            : GUIManager.PositionConvert(position + offset, CoordSpace.WorldSpace, CoordSpace.ScreenSpace);
        RectTransform.ScreenToLocal(canvas, new(screen.X, screen.Y), GUIManager.Camera, out var local);
        return isInterface ? local + new Vector2(offset.X, offset.Y) : local;
    }

    public TargetElement GetTarget(int index) => Targets.GetClamped(index, nullTarget);

    public void Show()
    {
        IsActive = true;
        OnShow();
        alphaTweener.PlayForward();
        alphaTweener.ClearFinished();
    }

    /// <summary>Returns the pointer to its pool. Use <see cref="FloatingGUI.Hide(object)"/>, which also unregisters it.</summary>
    public void Hide()
    {
        OnHide();
        var lastOwner = owner;
        owner = null;
        Transform.LocalScale = ownScale;
        Targets.Clear();
        Despawn();
        if (lastOwner != null)
            OnHidden?.Invoke(lastOwner);
    }

    /// <summary>Makes the target the only step of the path. On an interface element the pointer is drawn above that element's window.</summary>
    public virtual void Set(Transform target, Vector3 offset, Easing.EaseFunction easing = null, object owner = null)
    {
        this.owner = owner;
        flightBegan = double.MinValue;
        ownScale = Transform.LocalScale;
        ownCanvas.Enabled = false;
        (ownCanvas.OwnSorting, ownCanvas.SortOrder) = (false, 0);
        Targets.Clear();
        Add(target, offset, easing);
        if (Space == CoordSpace.UISpace)
            MoveAbove(target);
        Transform.LocalRotation = Quaternion.Identity;
        CurrentTarget = 0;
        ownCanvas.Enabled = true;
    }

    public virtual void Add(Transform target, Vector3 offset, Easing.EaseFunction easing = null) => Targets.Add(new(target, offset, easing));

    /// <summary>Leads the player's eye from the latest press to the target.</summary>
    public void FlyFromPress()
    {
        // An arrow stands above its tip, where the screen must have room for it.
        var start = Vector2.Min(Pointer.Position, Pointer.ScreenSize * new Vector2(1, HighestStart));
        RectTransform.ScreenToLocal(canvasRectT, start, GUIManager.Camera, out flightStart);
        flightBegan = FrameTime.ExactRealNow;
        TweenScaleMulti.Begin(SceneObject, FlightSeconds, ownScale, Vector3.One, new(1.5f, 1.5f, 1), new(1.5f, 1.5f, 1), new(0.9f, 0.9f, 1), Vector3.One);
    }

    public virtual void SetRotation(float rotation) { }
    public virtual void SetPadding(Vector4 padding) { }

    /// <summary>Returns whether any target is left.</summary>
    internal bool DropDestroyedTargets()
    {
        Targets.RemoveAll(static step => step.Target == null);
        return Targets.Count > 0;
    }

    internal virtual void Place()
    {
        var index = (int)CurrentTarget;
        var left = GetTarget(index);
        // It waits unseen while its target is hidden, for example in a closed window.
        ownCanvas.Enabled = left.IsShown;
        if (!ownCanvas.Enabled)
            return;
        OnUpdate(left, GetTarget(index + 1), CurrentTarget - index);
        if (FrameTime.ExactRealNow - flightBegan is var time and < FlightSeconds)
            Transform.LocalPosition = Vector3.Lerp(new(flightStart, 0), Transform.LocalPosition, Easing.easeInOutCubic(0, 1, (float)time / FlightSeconds));
    }

    protected virtual void OnShow() { }
    protected virtual void OnHide() { }

    /// <summary>Places the pointer between two steps of its path.</summary>
    protected virtual void OnUpdate(TargetElement left, TargetElement right, float mix)
    {
        var position = left.GetPosition(canvasRectT);
        if (left.Target != right.Target)
            position = left.Ease(position, right.GetPosition(canvasRectT), mix);
        Transform.LocalPosition = new(position, 0);
    }

    protected void EndCycle()
    {
        if (owner != null)
            OnCycleEnd?.Invoke(owner);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        alphaTweener = SceneObject.Get<AlphaTween>();
        alphaTweener.Duration = FadeSeconds;
        ownCanvas = SceneObject.Get<Canvas>();
        ownCanvas.OwnSorting = false;
    }

    protected override void WhenEnabled()
    {
        alphaTweener.ResetToBeginning();
        alphaTweener.PlayForward();
    }

    void MoveAbove(Transform target)
    {
        var parent = target.Parent;
        for (var above = parent; above != null && above.Parent != null; above = above.Parent)
        {
            if (above.SceneObject.Get<Canvas>() is not { } canvas)
                continue;
            parent = above;
            if (canvas.OwnSorting)
                (ownCanvas.OwnSorting, ownCanvas.SortLayer, ownCanvas.SortOrder) =
                    (true, canvas.SortLayer, Math.Max(ownCanvas.SortOrder, canvas.SortOrder + 1));
        }
        if (parent is RectTransform)
            Transform.SetParent(parent, false);
    }
}
