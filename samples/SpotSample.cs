/*
 * Places its object each frame on an ellipse around the local position it had when created; at
 * angle 0 it stands Size.X to the right of that middle.
 */
namespace Vantor.Samples;

/// <summary>Moves its object along an ellipse.</summary>
public sealed class SpotSample : SceneComponent
{
    [Description("the two radii of the ellipse")] public Vector2 Size = new(300, 120);
    public float TurnsPerSecond = 0.15f;

    Vector3 middle;

    protected override void WhenCreated() => middle = Transform.LocalPosition;

    protected override void EveryFrame()
    {
        var (sin, cos) = MathF.SinCos(FrameTime.Cycle(TurnsPerSecond * Math.Tau));
        Transform.LocalPosition = middle + new Vector3(cos * Size.X, sin * Size.Y, 0);
    }
}
