namespace Vantor.SDK;

/// <summary>Slides an actor to a position. Scale and order take the target's values at once.</summary>
public class ActorPositionTransition : IAnimatedDialogueActorPosition
{
    [Description("without it, the actor starts where it stands")]
    public IDialogueActorPosition From;

    public IDialogueActorPosition To = new ActorPositionDefault();

    [Description("seconds")]
    public float Duration = 1;

    public EaseType Ease = EaseType.easeOutSine;

    public ActorPositionTransition() { }

    public ActorPositionTransition(IDialogueActorPosition to, float duration, IDialogueActorPosition from = null, EaseType ease = EaseType.easeOutSine) =>
        (To, Duration, From, Ease) = (to, duration, from, ease);

    public event Action OnComplete;
    public event Action<IDialogueActorPosition> OnSkip;

    [field: Stored] public bool CanSkip { get; set; } = true;

    public Vector2 Anchor => To.Anchor;
    public Vector2 Offset => To.Offset;
    public Vector2 Scale => To.Scale;
    public Vector2 Pivot => To.Pivot;
    public int Order => To.Order;

    public IDialogueActorPosition GetReferencePosition() => To.GetReferencePosition();

    public IEnumerator GetAnimation(IDialogueActorPosition startingPosition, Action<IDialogueActorPosition> onPositionUpdate)
    {
        var from = From ?? new ActorPosition(startingPosition);
        var position = new ActorPosition(To);
        var ease = Easing.Get(Ease);
        for (var progress = 0f; Duration > 0 && progress < 1;)
        {
            progress = Math.Min(1, progress + FrameTime.Delta / Duration);
            var eased = ease(0, 1, progress);
            position.Anchor = Vector2.Lerp(from.Anchor, To.Anchor, eased);
            position.Offset = Vector2.Lerp(from.Offset, To.Offset, eased);
            position.Pivot = Vector2.Lerp(from.Pivot, To.Pivot, eased);
            onPositionUpdate(position);
            yield return null;
        }
        onPositionUpdate(To);
        OnComplete?.Invoke();
    }

    public void Skip()
    {
        OnSkip?.Invoke(To);
        OnComplete?.Invoke();
    }

    public override string ToString() => From != null ? $"{From} -> {To} in {Duration}s" : $"{To} in {Duration}s";
}
