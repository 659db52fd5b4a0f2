namespace Vantor.Engine;

/// <summary>
/// Sends pointer events to the objects under the pointer. Each event bubbles up from the frontmost hit to the first object
/// that handles it, and all handlers on that object are called. Without a hub no pointer events are sent.
/// </summary>
public sealed class PointerHub : SceneComponent
{
    readonly List<PointerHit> hits = [], found = [];
    PointerEvent pointer = new(Vector2.Zero);
    SceneObject? clickTarget;
    double lastTouch = double.NegativeInfinity;
    int finger;

    /// <summary>Raised with the object that a press may click, before its handlers are called.</summary>
    public static event Action<SceneObject>? Pressing;

    public static PointerHub? Current { get; private set; }

    /// <summary>The object whose handlers are being told of a click, or null.</summary>
    public static SceneObject? Clicked { get; private set; }

    [Description("how far a press must move to be a drag, in pixels of a display with 96 an inch")]
    public float DragThreshold = 10;

    /// <summary>The object that has the keyboard focus. A press elsewhere clears it.</summary>
    public SceneObject? Selected { get; set; }

    /// <summary>
    /// The seconds since the player last touched or moved the mouse, which is often on its way to something; infinite when he has not, or when that
    /// was forgotten.
    /// </summary>
    public static double RestingTime => Current == null ? double.PositiveInfinity : FrameTime.ExactRealNow - Current.lastTouch;

    /// <summary>When the player last held the pointer or pressed the back key.</summary>
    public static double LastInput { get; private set; } = double.MinValue;

    /// <summary>Call this when the last touch does not tell that the player is busy, because it only answered the game.</summary>
    public static void ForgetTouch()
    {
        if (Current != null)
            Current.lastTouch = double.NegativeInfinity;
    }

    /// <summary>Fills the list with all that lies under the pointer, the foremost first.</summary>
    public void RaycastAll(PointerEvent pointer, List<PointerHit> hits)
    {
        hits.Clear();
        for (int i = 0; i < PointerPicker.All.Count; i++)
        {
            // Each picker fills its own list, because a picker that filters its hits must not see those of others.
            found.Clear();
            PointerPicker.All[i].Raycast(pointer, found);
            foreach (PointerHit hit in found)
            {
                int at = hits.Count;
                while (at > 0 && IsBefore(hit, hits[at - 1]))
                    at--;
                hits.Insert(at, hit);
            }
        }
        for (int i = 0; i < hits.Count; i++)
            hits[i] = hits[i] with { Index = i };
    }

    protected override void WhenEnabled() => Current = this;

    protected override void WhenDisabled()
    {
        if (Current == this)
            Current = null;
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Start() => GameLoop.Add(FramePhase.Pointer, 0, () =>
    {
        if (Current is { } hub)
            hub.Step();
    });

    void Step()
    {
        bool isHeld = Pointer.Held, hasWheel = Pointer.Wheel != 0;
        // When the first finger lifts and a second one takes over, the first finger's press ends.
        bool isLost = isHeld && !Pointer.WentDown && finger != Finger;
        pointer.Delta = isLost ? Vector2.Zero : Pointer.Position - pointer.Position;
        bool hasMoved = pointer.Delta != Vector2.Zero;
        if (isHeld || hasMoved || hasWheel || Pointer.WentUp)
            lastTouch = FrameTime.ExactRealNow;
        if (isHeld || Pointer.WentUp || Pointer.BackDown)
            LastInput = FrameTime.ExactRealNow;
        if (!hasMoved && !Pointer.WentDown && !Pointer.WentUp && !hasWheel && !isLost)
            return;

        if (!isLost)
            pointer.Position = Pointer.Position;
        RaycastAll(pointer, hits);
        SceneObject? under = hits.Count > 0 ? hits[0].SceneObject : null;
        Hover(under);
        if (hasWheel)
        {
            pointer.Wheel = Pointer.Wheel;
            PointerMail.Send(PointerMail.Hearer(under, PointerNotice.Wheel), PointerNotice.Wheel, pointer);
            pointer.Wheel = 0;
        }
        if (Pointer.WentDown)
            Press(under);
        else if (hasMoved && (isHeld || Pointer.WentUp))
            Drag();
        if (isLost)
            pointer.Eligible = false;
        if (Pointer.WentUp || isLost)
            Release(under);
        if (isLost)
            finger = Finger;
    }

    static int Finger => Pointer.TouchCount > 0 ? Pointer.Touch(0).Id : -1;

    void Press(SceneObject? under)
    {
        finger = Finger;
        SceneObject? receiver = PressGuard.FindReceiver(under, pointer.Position, pointer.PressPosition);
        pointer = new(pointer.Position) { Eligible = true, Entered = under };
        if (Selected != null && (receiver == null || !receiver.Transform.IsChildOf(Selected.Transform)))
            Selected = null;
        clickTarget = PointerMail.Hearer(receiver, PointerNotice.Click);
        SceneObject? target = PointerMail.Hearer(receiver, PointerNotice.Down);
        pointer.Pressed = target != null ? target : clickTarget;
        pointer.DragTarget = PointerMail.Hearer(receiver, PointerNotice.Drag);
        if (clickTarget != null)
            Pressing?.Invoke(clickTarget);
        PointerMail.Send(target, PointerNotice.Down, pointer);
        PointerMail.Send(pointer.DragTarget, PointerNotice.PotentialDrag, pointer);
    }

    void Drag()
    {
        if (pointer.DragTarget == null)
            return;
        if (!pointer.Dragging)
        {
            float threshold = DragThreshold * Math.Max(Pointer.Dpi / 96, 1);
            if (Vector2.DistanceSquared(pointer.Position, pointer.PressPosition) < threshold * threshold)
                return;
            PointerMail.Send(pointer.DragTarget, PointerNotice.BeginDrag, pointer);
            pointer.Dragging = true;
            PressGuard.IsLate = false;
        }
        // The drag target takes the press over from other objects, as a list does from the button under the finger.
        if (pointer.Pressed != pointer.DragTarget)
        {
            pointer.Eligible = false;
            EndPress();
        }
        PointerMail.Send(pointer.DragTarget, PointerNotice.Drag, pointer);
    }

    void Release(SceneObject? under)
    {
        PointerEvent ended = pointer;
        SceneObject? pressed = ended.Pressed;
        PointerMail.Send(pressed, PointerNotice.Up, ended);
        if (ended.Eligible && clickTarget != null && PointerMail.Hearer(under, PointerNotice.Click) == clickTarget && !PressGuard.HasChanged(clickTarget))
        {
            Clicked = clickTarget;
            PointerMail.Send(clickTarget, PointerNotice.Click, ended);
            Clicked = null;
        }
        if (ended.Dragging)
            PointerMail.Send(ended.DragTarget, PointerNotice.EndDrag, ended);
        clickTarget = null;
        // Handlers may keep the event of their press, so later input gets a new instance.
        pointer = new(ended.Position) { Entered = ended.Entered };
        if (finger >= 0)
            Hover(null);
    }

    void EndPress()
    {
        SceneObject? pressed = pointer.Pressed;
        pointer.Pressed = null;
        PointerMail.Send(pressed, PointerNotice.Up, pointer);
    }

    /// <summary>Sends exit and enter events, also to the ancestors that the old and the new object do not share.</summary>
    void Hover(SceneObject? now)
    {
        SceneObject? before = pointer.Entered;
        if (ReferenceEquals(before, now))
            return;
        pointer.Entered = now;
        for (Transform? t = before != null ? before.Transform : null; t != null && (now == null || !now.Transform.IsChildOf(t)); t = t.Parent)
            PointerMail.Send(t.SceneObject, PointerNotice.Exit, pointer);
        for (Transform? t = now != null ? now.Transform : null; t != null && (before == null || !before.Transform.IsChildOf(t)); t = t.Parent)
            PointerMail.Send(t.SceneObject, PointerNotice.Enter, pointer);
    }

    static bool IsBefore(in PointerHit a, in PointerHit b)
    {
        int rankA = a.Picker != null ? a.Picker.Rank : 0, rankB = b.Picker != null ? b.Picker.Rank : 0;
        if (rankA != rankB)
            return rankA > rankB;
        if (a.SortLayer != b.SortLayer)
            return a.SortLayer > b.SortLayer;
        if (a.SortOrder != b.SortOrder)
            return a.SortOrder > b.SortOrder;
        if (a.Distance != b.Distance)
            return a.Distance < b.Distance;
        return a.SceneObject != null && b.SceneObject != null && IsLater(a.SceneObject.Transform, b.SceneObject.Transform);
    }

    /// <summary>Whether it comes later in the tree, where what is drawn later lies on top.</summary>
    static bool IsLater(Transform a, Transform b)
    {
        int deeper = Depth(a) - Depth(b);
        for (int i = deeper; i > 0; i--)
            a = a.Parent!;
        for (int i = deeper; i < 0; i++)
            b = b.Parent!;
        if (a == b)
            return deeper > 0;
        while (a.Parent != b.Parent)
            (a, b) = (a.Parent!, b.Parent!);
        return a.SiblingIndex > b.SiblingIndex;
    }

    static int Depth(Transform place)
    {
        int depth = 0;
        for (Transform? t = place.Parent; t != null; t = t.Parent)
            depth++;
        return depth;
    }
}
