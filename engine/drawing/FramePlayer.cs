namespace Vantor.Engine;

/// <summary>Plays the frames of a movement in a loop on the painter of its object.</summary>
public sealed class FramePlayer : SceneComponent
{
    [Description("a sprite with frames")]
    public Sprite? Movement;

    [Description("frames a second")]
    public float Speed = 8;

    [Description("starts at a random frame, so that neighbours do not move in step")]
    public bool StartsAnywhere;

    SpritePainter? painter;

    /// <summary>The frames since the start, with fractions. Setting it from the distance a figure has walked keeps its feet from sliding.</summary>
    public float Position { get; set; }

    protected override void WhenCreated()
    {
        painter = SceneObject.Get<SpritePainter>();
        if (StartsAnywhere && Movement != null)
            Position = Dice.Fraction * Movement.Frames.Count;
    }

    // Whoever appears after this frame's updates is drawn in it, too.
    protected override void WhenEnabled() => Advance(0);

    protected override void EveryFrame() => Advance(FrameTime.Delta);

    void Advance(float seconds)
    {
        if (Movement == null || painter == null)
            return;
        int count = Movement.Frames.Count;
        Position = (Position + seconds * Speed) % count;
        painter.Sprite = Movement.Frames[(int)Position];
    }
}
