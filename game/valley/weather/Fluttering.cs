namespace Vantor.Game;

/// <summary>Something light that flies about its place in loops, and looks where it flies.</summary>
public sealed class Fluttering : SceneComponent
{
    [Stored, Description("in cells, and cells above the ground")]
    float reach = 1.6f, height = 0.8f;
    [Stored] float speed = 0.5f;

    SpritePainter painter;
    Vector3 home;
    float phase;

    protected override void WhenCreated() => (painter, home, phase) = (SceneObject.Get<SpritePainter>(), Transform.Position, Dice.Fraction * 100);

    protected override void EveryFrame()
    {
        if (!painter.IsVisible)
            return;
        // All its loops begin together again after ten rounds of the slowest.
        var time = phase + FrameTime.Cycle(speed, 10 * Math.Tau);
        var place = home + new Vector3(MathF.Sin(time) + 0.4f * MathF.Sin(time * 2.7f), 0, MathF.Cos(time * 0.8f) + 0.4f * MathF.Sin(time * 3.1f)) * (reach / 1.4f);
        place.Y = height * (1 + 0.35f * MathF.Sin(time * 4.3f));
        var toRight = (place - Transform.Position).X - (place - Transform.Position).Z;
        if (MathF.Abs(toRight) > 0.002f)
            painter.FlipX = toRight < 0;
        Transform.Position = place;
    }
}
