namespace Vantor.SDK;

/// <summary>A small sign above a map object. It belongs to a <see cref="BubbleGroup"/> and may play an animation when it hides.</summary>
public class Bubble : SceneComponent
{
    public const string aHide = "Hide";

    static readonly int hideHash = Maths.Hash(aHide);

    [Description("plays the hide animation, through a trigger or a state named Hide")]
    public Animator animations;

    [Description("it neither asks for anything nor counts down, so an arrow may cover it, and it does not step aside at the edges")]
    public bool MayBeCovered;

    /// <summary>The bubble was told to hide, and stays off even when its group is shown again.</summary>
    protected bool isHidden;

    HideAnimation gotHideAnimation;
    Coroutine hideRoutine, moveRoutine;
    (Vector2 Position, float Angle) moveTarget;
    bool isRemoved;
    double shownAt;

    enum HideAnimation { None, Trigger, State }

    public event Action OnShow, OnHide, OnRemove;

    public BubbleGroup Owner { get; internal set; }

    internal bool IsLeaving => hideRoutine != null;

    internal bool IsJustNew => PressGuard.WasOnItsWay(shownAt);

    /// <summary>The tilt in the fan, in degrees. Plain bubbles do not tilt.</summary>
    public virtual float Rotation
    {
        get => 0;
        set { }
    }

    public void Show()
    {
        isHidden = false;
        SceneObject.SetActive(true);
    }

    /// <summary>Switches the bubble off after its hide animation. Returns the running animation, or null when it went off at once.</summary>
    public virtual Coroutine Hide()
    {
        isHidden = true;
        if (animations != null && gotHideAnimation != HideAnimation.None && IsActiveAndEnabled)
            return hideRoutine ??= StartCoroutine(PlayHide());
        SceneObject.SetActive(false);
        return null;
    }

    /// <summary>Hides the bubble after the delay and takes it out of its group.</summary>
    public Coroutine Remove(float delay = 0, bool updatePositions = true) =>
        Owner != null ? Owner.RemoveBubble(this, delay, updatePositions) : null;

    protected override void WhenCreated()
    {
        if (animations != null)
            gotHideAnimation = animations.HasParameter(hideHash) ? HideAnimation.Trigger
                : animations.HasState(0, hideHash) ? HideAnimation.State : HideAnimation.None;
    }

    protected override void WhenEnabled()
    {
        shownAt = FrameTime.ExactRealNow;
        if (isHidden)
            SceneObject.SetActive(false);
        else
            OnShow?.Invoke();
    }

    protected override void WhenDisabled()
    {
        hideRoutine = null;
        if (moveRoutine != null)
            PlaceAt(moveTarget.Position, moveTarget.Angle);
        OnHide?.Invoke();
    }

    protected override void WhenDestroyed() => RaiseRemove();

    /// <summary>Raises <see cref="OnRemove"/> once. The group calls it too, since a bubble that was never shown gets no callbacks.</summary>
    internal void RaiseRemove()
    {
        if (isRemoved)
            return;
        isRemoved = true;
        OnRemove?.Invoke();
    }

    internal void PlaceAt(Vector2 position, float angle)
    {
        this.StopCoroutine(ref moveRoutine);
        Transform.LocalPosition = new(position, 0);
        Rotation = angle;
    }

    internal void MoveTo(Vector2 position, float angle)
    {
        moveTarget = (position, angle);
        this.StartCoroutine(Move(position, angle), ref moveRoutine);
    }

    IEnumerator Move(Vector2 position, float angle)
    {
        var startPosition = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        var startAngle = Rotation;
        var turn = ((angle - startAngle) % 360 + 360) % 360;
        if (turn > 180)
            turn -= 360;
        for (var time = 0f; time < 1;)
        {
            time = Math.Min(time + FrameTime.Delta, 1);
            var progress = Easing.easeInOutBack(0, 1, time);
            Transform.LocalPosition = new(startPosition + (position - startPosition) * progress, 0);
            Rotation = startAngle + Math.Clamp(progress, 0, 1) * turn;
            yield return null;
        }
        PlaceAt(position, angle);
    }

    IEnumerator PlayHide()
    {
        if (gotHideAnimation == HideAnimation.Trigger)
            animations.SetTrigger(hideHash);
        else
            animations.Play(hideHash);
        animations.Advance(0);
        yield return animations.WaitForAnimationEnd();
        SceneObject.SetActive(false);
    }
}
