/*
 * Mixes from and to by the factor of each update and writes the local scale; both ends default to
 * one, which is the unscaled size.
 */
namespace Vantor.Engine;

/// <summary>Moves the scale of its object.</summary>
public sealed class ScaleTween : TweenBase
{
    public Vector3 from = Vector3.One, to = Vector3.One;

    public Vector3 value { get => Transform.LocalScale; set => Transform.LocalScale = value; }

    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished) => value = Vector3.Lerp(from, to, factor);
}
