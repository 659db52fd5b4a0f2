namespace Vantor.Engine;

/// <summary>
/// Lets the player scroll its content by dragging, flinging or the wheel. A cell that handles drags itself may pass them on by calling these handlers
/// and making this object the drag target. When disabled, it neither drags nor glides.
/// </summary>
[Needs(typeof(RectTransform))]
public sealed class ScrollView : SceneComponent, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IPointerWheel
{
    /// <summary>What is left of the speed after a second of gliding.</summary>
    const float Glide = 0.135f;
    const float SpringBack = 14;
    const float WheelStep = 90;
    const float WheelPace = 16;

    /// <summary>In units a second. What passes faster than this under the pointer was not chosen.</summary>
    const float SlowGlide = 200;

    Vector2 dragFrom, contentFrom, velocity, wheelLeft, toldPosition;
    (Vector2 Place, Vector2 Size, Vector2 View) seen;
    bool isDragging;

    [field: Stored, Description("what moves")]
    public RectTransform? Content { get; set { field = value; Stop(); } }

    [field: Stored, Description("the viewport; left out, its own rectangle")]
    public RectTransform? Viewport { get; set; }

    [field: Stored] public bool Horizontal { get; set; } = true;
    [field: Stored] public bool Vertical { get; set; } = true;

    [field: Stored, Description("keeps gliding after the player lets go")]
    public bool Inertia { get; set; } = true;

    [field: Stored, Description("the content can be pulled beyond its ends, and springs back")]
    public bool Elastic { get; set; } = true;

    /// <summary>In units of the scroll view's window per second.</summary>
    public Vector2 Velocity { get => velocity; set => (velocity, wheelLeft) = (value, default); }

    /// <summary>Raised in every frame in which the content has moved, for whatever reason.</summary>
    public event Action<Vector2>? Moved;

    /// <summary>The scroll position on each axis from 0 to 1, where 1 is the right or top end of the content.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (Content == null)
                return default;
            Box content = ContentBox;
            Vector2 hidden = content.Max - content.Min - View.Size, before = View.Rect.Min - content.Min;
            // Content that fits counts as scrolled to its start.
            return new(hidden.X > 0 ? before.X / hidden.X : 0, hidden.Y > 0 ? before.Y / hidden.Y : 1);
        }
        set
        {
            if (Content == null)
                return;
            Stop();
            Box content = ContentBox;
            Vector2 hidden = content.Max - content.Min - View.Size;
            Content.AnchoredPosition += View.Rect.Min - value * hidden - content.Min;
        }
    }

    /// <summary>Which part of the content fits into the window, for each axis; 1 or more when all of it does.</summary>
    public Vector2 VisiblePart => Content != null ? View.Size / Vector2.Max(Content.Size, Vector2.One) : Vector2.One;

    RectTransform View => Viewport != null ? Viewport : (RectTransform)Transform;

    Box ContentBox => Box.Around(Content!.Rect, Content.LocalToWorld * View.WorldToLocal);

    /// <summary>How far the content is scrolled beyond its ends.</summary>
    Vector2 Excess
    {
        get
        {
            Box content = ContentBox;
            Rect view = View.Rect;
            Vector2 free = Vector2.Max(view.Size - (content.Max - content.Min), Vector2.Zero), pivot = Content!.Pivot;
            Vector2 min = content.Min - free * pivot, max = content.Max + free * (Vector2.One - pivot);
            return Vector2.Max(min - view.Min, Vector2.Zero) + Vector2.Min(max - view.Max, Vector2.Zero);
        }
    }

    Vector2 Axes => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    /// <summary>A press on content that glides only stops it.</summary>
    public void OnPotentialDrag(PointerEvent e)
    {
        e.Eligible &= (velocity * Axes).Length() < SlowGlide;
        Stop();
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (Content == null || !IsActiveAndEnabled || HandOn(e) || !TryFind(e.Position - e.Delta, out dragFrom))
            return;
        isDragging = true;
        // Content that is still springing back must not jump.
        Vector2 excess = Excess, size = View.Size;
        contentFrom = Content.AnchoredPosition + new Vector2(Slack(excess.X, -size.X), Slack(excess.Y, -size.Y)) - excess;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!isDragging || Content == null || !IsActiveAndEnabled || !TryFind(e.Position, out Vector2 now))
            return;
        Content.AnchoredPosition = contentFrom + (now - dragFrom) * Axes;
        Vector2 excess = Excess, size = View.Size;
        Content.AnchoredPosition += (Elastic ? new Vector2(Slack(excess.X, size.X), Slack(excess.Y, size.Y)) : default) - excess;
    }

    public void OnEndDrag(PointerEvent e)
    {
        // In a slow frame, a swipe begins and ends at once.
        if (isDragging && velocity == default)
            MeasureSpeed();
        isDragging = false;
        if (!Inertia)
            velocity = default;
        // What the drag has moved in this frame does not stop the glide, and content that was held still beyond its end must spring back.
        if (Content != null)
            seen = (Content.AnchoredPosition, default, default);
    }

    public void OnPointerWheel(PointerEvent e)
    {
        if (Content == null || !IsActiveAndEnabled)
            return;
        if (!Vertical && OuterView(1) is { } outer)
            outer.OnPointerWheel(e);
        else
            wheelLeft += (Vertical ? new Vector2(0, -1) : new Vector2(1, 0)) * e.Wheel * WheelStep;
    }

    protected override void WhenDisabled()
    {
        isDragging = false;
        Stop();
    }

    protected override void AfterFrame()
    {
        if (Content == null)
            return;
        var now = (Content.AnchoredPosition, Content.Size, View.Size);
        if (now == seen && velocity == default && wheelLeft == default && !isDragging)
            return;
        if (isDragging)
            MeasureSpeed();
        else
        {
            // If other code moves the content, the glide stops.
            if (Content.AnchoredPosition != seen.Place)
                Stop();
            Go(FrameTime.RealDelta);
        }
        seen = (Content.AnchoredPosition, Content.Size, View.Size);
        Vector2 position = NormalizedPosition;
        if (Vector2.DistanceSquared(position, toldPosition) < 1e-12f)
            return;
        toldPosition = position;
        Moved?.Invoke(position);
    }

    void MeasureSpeed()
    {
        if (Content != null && FrameTime.RealDelta is > 0 and var time)
            velocity = Vector2.Lerp(velocity, (Content.AnchoredPosition - seen.Place) / time, Math.Min(1, time * 20));
    }

    /// <summary>Glides on, springs back from beyond the ends, and follows the wheel.</summary>
    void Go(float time)
    {
        Vector2 wheel = wheelLeft * (1 - MathF.Exp(-WheelPace * time)), excess = Excess, step = default;
        wheelLeft = wheelLeft.LengthSquared() < 0.25f ? default : wheelLeft - wheel;
        for (int axis = 0; axis < 2; axis++)
        {
            float speed = velocity[axis];
            if (Math.Abs(excess[axis]) > 0.1f)
            {
                float pull = speed + SpringBack * excess[axis], left = MathF.Exp(-SpringBack * time);
                step[axis] = (excess[axis] + pull * time) * left - excess[axis];
                speed = (speed - SpringBack * pull * time) * left;
            }
            else
            {
                speed *= MathF.Pow(Glide, time);
                if (Math.Abs(speed) < 2)
                    speed = 0;
                step[axis] = speed * time - (speed == 0 ? excess[axis] : 0);
            }
            velocity[axis] = speed;
        }
        if (step + wheel == default)
            return;
        Content!.AnchoredPosition += (step + wheel) * Axes;
        if (wheel == default && Elastic)
            return;
        Vector2 beyond = Excess * Axes;
        Content.AnchoredPosition -= beyond;
        // Nothing glides on at a hard end.
        velocity = new(beyond.X == 0 ? velocity.X : 0, beyond.Y == 0 ? velocity.Y : 0);
    }

    /// <summary>Passes a drag along an axis that this view does not scroll to an enclosing view that does.</summary>
    bool HandOn(PointerEvent e)
    {
        Vector2 way = Vector2.Abs(e.Position - e.PressPosition);
        int axis = way.X > way.Y ? 0 : 1;
        if (Axes[axis] > 0 || OuterView(axis) is not { } outer)
            return false;
        e.DragTarget = outer.SceneObject;
        outer.OnPotentialDrag(e);
        outer.OnBeginDrag(e);
        return true;
    }

    ScrollView? OuterView(int axis)
    {
        for (Transform? t = Transform.Parent; t != null; t = t.Parent)
            if (t.SceneObject.Get<ScrollView>() is { IsActiveAndEnabled: true } outer && outer.Axes[axis] > 0)
                return outer;
        return null;
    }

    /// <summary>Beyond its end the content follows more and more slowly. A negative size inverts the function.</summary>
    static float Slack(float excess, float size) => excess == 0 ? 0 : excess / Math.Max(0.1f, 1 + Math.Abs(excess) * 1.8f / size);

    bool TryFind(Vector2 screen, out Vector2 local)
    {
        Canvas? canvas = SceneObject.GetAbove<Canvas>(true);
        return RectTransform.ScreenToLocal(View, screen, canvas == null ? null : canvas.ViewCamera, out local);
    }

    void Stop()
    {
        velocity = wheelLeft = default;
        // Content that is held beyond its end must still spring back.
        seen.Size = default;
    }
}
