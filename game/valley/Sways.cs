namespace Vantor.Game;

/// <summary>Lets a picture that stands on its lower end move a little in the wind, while it is seen.</summary>
[Needs(typeof(SpritePainter))]
public sealed class Sways : SceneComponent
{
    [Stored, Description("in degrees")]
    float most = 0.9f;

    SpritePainter painter;
    Quaternion upright;
    float phase;

    /// <summary>The phases of the gusts and of the swaying in them, the same for all that the wind moves.</summary>
    public static Vector2 Wind => new(FrameTime.Cycle(0.37), FrameTime.Cycle(1.7));

    protected override void WhenCreated()
    {
        painter = SceneObject.Get<SpritePainter>();
        upright = Transform.LocalRotation;
        // The wind comes from the left.
        phase = (Transform.Position.X - Transform.Position.Z) * 0.5f + Dice.Fraction;
    }

    protected override void EveryFrame()
    {
        if (!painter.IsVisible)
            return;
        var gust = 0.6f + 0.4f * MathF.Sin(Wind.X - phase * 0.3f);
        var angle = most * gust * MathF.Sin(Wind.Y - phase) * (MathF.PI / 360);
        Transform.LocalRotation = upright * new Quaternion(0, 0, MathF.Sin(angle), MathF.Cos(angle));
    }
}
