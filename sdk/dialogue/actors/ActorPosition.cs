namespace Vantor.SDK;

/// <summary>A position given by its plain values.</summary>
public class ActorPosition : IDialogueActorPosition
{
    public ActorPosition() { }

    public ActorPosition(Vector2 anchor, Vector2 offset) => (Anchor, Offset) = (anchor, offset);

    /// <summary>Copies the values that the other position has now.</summary>
    public ActorPosition(IDialogueActorPosition other) : this(other.Anchor, other.Offset) => (Scale, Order, Pivot) = (other.Scale, other.Order, other.Pivot);

    [field: Stored] public Vector2 Anchor { get; set; } = new(0.5f, 0);
    [field: Stored] public Vector2 Scale { get; set; } = Vector2.One;
    [field: Stored] public Vector2 Offset { get; set; }
    [field: Stored] public int Order { get; set; }
    [field: Stored] public Vector2 Pivot { get; set; } = new(0.5f, 0);
}
