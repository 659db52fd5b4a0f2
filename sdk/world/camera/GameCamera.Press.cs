namespace Vantor.SDK;

/// <summary>Handles a press on the world, which becomes a click, a long press, a scroll or a pinch.</summary>
public partial class GameCamera
{
    public delegate void OnPreClickDelegate(bool isClicksAllowed);
    public delegate void OnPressDelegate(bool clicksAllowed);

    const float MostScrollSpeed = 150;

    /// <summary>The most seconds that a frame counts.</summary>
    const float LongestStep = 0.1f;

    static readonly List<PointerHit> hits = [];

    [Stored, Description("world units a second while the pointer stands at the very edge of the screen")]
    float scrollSpeed = 5;

    [Stored, Description("how far a press may move and still be a click")]
    float scrollDeadzone = 1;

    [Description("seconds")]
    public float LongPressDuration = 1;

    [Stored, Description("a press that ends before the long press is complete is a click, however slow")]
    bool slowClicks;

    [Stored, Description("the player may zoom, with two fingers or the wheel")]
    bool changeZoomByTouch = true;

    static double lastDrag = double.NegativeInfinity;

    bool useLongPress;

    /// <summary>Raised for every press, including one on the interface, with whether clicks are allowed.</summary>
    public static event OnPreClickDelegate OnPreClick;

    /// <summary>Raised when a press on the world begins. The press counts only if all handlers return true.</summary>
    public static event Func<bool> OnClickValidate;

    /// <summary>The press may become a long press if at least one handler returns true.</summary>
    public static event Func<bool> OnClickBeginCharge;

    /// <summary>The share of the long press that has passed.</summary>
    public static event Action<float> OnClickCharging;
    public static event Action OnClickCharged;

    /// <summary>The long press is over, or will not come. May be raised several times for one press.</summary>
    public static event Action OnClickEndCharge;
    public static event Action OnScrollBegin;
    public static event Action OnScrollEnd;

    /// <summary>Raised when the press was a click, with whether clicks are allowed.</summary>
    public static event OnPressDelegate OnClick;

    /// <summary>The seconds since the player last dragged the map.</summary>
    public static double TimeSinceDrag => FrameTime.ExactRealNow - lastDrag;

    static bool AreClicksAllowed => (_currentRestrictions & Restrictions.Clicks) == 0;
    static bool IsMoveAllowed => (_currentRestrictions & Restrictions.Move) == 0;

    /// <summary>Whether the pointer is over the interface. Without a pointer hub this is always true.</summary>
    public static bool IsPointerOverUIObject()
    {
        if (PointerHub.Current == null)
            return true;
        PointerHub.Current.RaycastAll(new(Pointer.Position), hits);
        var isOver = false;
        // Shapes in the world may also receive pointer events, through their own pickers.
        foreach (var hit in hits)
            isOver |= hit.Picker is CanvasPicker;
        hits.Clear();
        return isOver;
    }

    public static void Click()
    {
        try
        {
            OnClick?.Invoke(AreClicksAllowed);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, Instance);
        }
    }

    /// <summary>Scrolls towards the screen edge that the pointer is near. Call it in every frame.</summary>
    /// <param name="area">The width of that zone, as a fraction of the screen.</param>
    /// <param name="speed">How quickly it reaches full speed.</param>
    public void DoScreenBorderScroll(float area, float speed)
    {
        var fromMiddle = ExCamera.MouseViewport(Camera) - new Vector2(0.5f);
        ScrollAlong(Rig.Right, fromMiddle.X);
        ScrollAlong(Maths.Normalize(Rig.Forward.SetY(0)), fromMiddle.Y);

        void ScrollAlong(Vector3 direction, float away)
        {
            var depth = MathF.Min((MathF.Abs(away) - (0.5f - area)) * speed, 1);
            if (depth > 0)
                _scrollOffset += direction * ((away < 0 ? -depth : depth) * FrameTime.Delta * scrollSpeed);
        }
    }

    IEnumerator ScrollControlRoutine()
    {
        var isPressedPrev = false;
        while (IsActiveAndEnabled)
        {
            var isPressed = Pointer.Held || Pointer.TouchCount > 0;
            if (isPressed && !isPressedPrev && BeginPress() is { } press)
                yield return press;
            isPressedPrev = isPressed;
            yield return null;
        }
    }

    /// <summary>Returns null when the press is not on the world.</summary>
    Coroutine BeginPress()
    {
        try
        {
            OnPreClick?.Invoke(AreClicksAllowed);
            if (IsPointerOverUIObject())
                return null;
            EndReturn();
            return StartCoroutine(ScrollDragRoutine());
        }
        catch (Exception e)
        {
            // An exception in one handler must not stop input permanently.
            EngineLog.Exception(e, this);
            return null;
        }
    }

    IEnumerator ScrollDragRoutine()
    {
        if (!OnClickValidate.Execute(ExGenericDelegates.FuncMode.All, true))
            yield break;
        Vector3 dragOrigin = GetCursorPoint(), dragOffset = placedOffset, scrollVelocity = Vector3.Zero;
        var dragStartScreenPoint = Pointer.Position;
        int fingerId = Pointer.TouchCount > 0 ? Pointer.Touch(0).Id : -1;
        bool isClick = !PressGuard.IsLate, isScrolling = false;
        float longPressProgress = 0, longPressStep = 1 / LongPressDuration;
        useLongPress = OnClickBeginCharge.Execute(ExGenericDelegates.FuncMode.Any);

        while (true)
        {
            if (useLongPress && Pointer.Held)
            {
                // One slow frame does not turn a tap into a long press.
                longPressProgress = MathF.Min(longPressProgress + MathF.Min(FrameTime.Delta, LongestStep) * longPressStep, 1);
                if (!slowClicks && longPressProgress > MathF.Max(FrameTime.SmoothDelta * 0.2f * 60, 0.2f))
                    isClick = false;
                OnClickCharging?.Invoke(longPressProgress);
                if (longPressProgress >= 1)
                {
                    isClick = false;
                    OnClickCharged?.Invoke();
                    break;
                }
            }
            if (!isScrolling && Vector2.DistanceSquared(Pointer.Position, dragStartScreenPoint) > Pointer.Dpi * scrollDeadzone)
            {
                CancelLongPress();
                isClick = false;
                OnScrollBegin?.Invoke();
                isScrolling = true;
                if (!IsMoveAllowed)
                    Tug(dragStartScreenPoint);
                else
                    StopFollow();
            }
            if (isScrolling && IsMoveAllowed)
                lastDrag = FrameTime.ExactRealNow;
            if (Pointer.TouchCount >= 2 && changeZoomByTouch)
            {
                CancelLongPress();
                StartCoroutine(PitchZoomRoutine());
                if (isScrolling)
                    OnScrollEnd?.Invoke();
                yield break;
            }
            // A press that may still be a click grips the ground anew in every frame, so that a swipe within one slow frame counts from its beginning.
            if (isClick || !IsMoveAllowed)
                (dragOrigin, dragOffset) = (GetCursorPoint(), placedOffset);
            else
                Drag(dragOrigin, ref dragOffset, ref scrollVelocity);
            if (!Pointer.Held)
                break;

            yield return null;
            if (Pointer.TouchCount > 0 && Pointer.Touch(0).Id != fingerId)
            {
                isClick = false;
                break;
            }
        }
        CancelLongPress();
        if (isClick)
            Click();
        else if (isScrolling)
            StartCoroutine(ScrollVelocity(scrollVelocity));
    }

    /// <summary>Moves the view so that the grabbed ground point stays under the pointer.</summary>
    /// <param name="dragOffset">The position of the view without the border, so that the border's correction does not count as drag speed.</param>
    void Drag(Vector3 dragOrigin, ref Vector3 dragOffset, ref Vector3 scrollVelocity)
    {
        // This starts from the rig's current position, so that a running glide cannot move the ground from under the pointer.
        var newOffset = placedOffset + dragOrigin - GetCursorPoint();
        // No speed is computed for a frame of zero duration, as in a paused game. The frame of the release is cut short, and only counts if no other did.
        if (FrameTime.Delta is > 0 and var time && (Pointer.Held || scrollVelocity == Vector3.Zero))
        {
            scrollVelocity = Vector3.Lerp(scrollVelocity, (newOffset - dragOffset) / time, Math.Clamp(time * 30, 0, 1));
            if (scrollVelocity.Length() is > MostScrollSpeed and var speed)
                scrollVelocity *= MostScrollSpeed / speed;
        }
        _scrollOffset = dragOffset = newOffset;
    }

    /// <summary>Glides on after a drag.</summary>
    IEnumerator ScrollVelocity(Vector3 scrollVelocity)
    {
        while (scrollVelocity.LengthSquared() > 0.5f)
        {
            // The frame time is capped, so that a long frame does not move the view any further.
            var time = MathF.Min(FrameTime.Delta, LongestStep);
            var wanted = _scrollOffset += scrollVelocity * time;
            scrollVelocity -= scrollVelocity * Math.Clamp(time * 10, 0, 1);
            yield return null;
            // Where the border pushes back, the glide stops at once. Otherwise it would hold the view there until it ends.
            var pushed = _scrollOffset - wanted;
            if (Vector3.Dot(scrollVelocity, pushed) is < 0 and var against)
                scrollVelocity -= pushed * (against / pushed.LengthSquared() * Math.Clamp(time * 30, 0, 1));
        }
        OnScrollEnd?.Invoke();
    }

    void CancelLongPress()
    {
        useLongPress = false;
        OnClickEndCharge?.Invoke();
    }

    static Vector3 GetCursorPoint()
    {
        var ray = ExCamera.MouseRay(Camera);
        return ExCamera.LineToPlane(ray.Origin, ray.Direction, _groundPlane);
    }
}
