/*
 * Writes a blended colour through Tint on each update; Vector4.Lerp does not clamp, so a factor
 * outside 0 to 1 goes past from or to.
 */
namespace Vantor.Engine;

/// <summary>Moves the colour of its object's picture or text.</summary>
public sealed class ColorTween : TweenBase
{
    public Color from = Color.White, to = Color.White;

    public Color value { get => Tint.Of(SceneObject); set => Tint.Set(SceneObject, value); }

    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished) => value = Vector4.Lerp(from, to, factor);
}
