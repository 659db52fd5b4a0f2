namespace Vantor.Engine;

/// <summary>Fades its object's picture or text, or its whole subtree if the object has a <see cref="CanvasFade"/>.</summary>
public sealed class AlphaTween : TweenBase
{
    public float from = 1, to = 1;

    public float value { get => Tint.AlphaOf(SceneObject); set => Tint.SetAlpha(SceneObject, value); }

    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished) => value = float.Lerp(from, to, factor);
}
