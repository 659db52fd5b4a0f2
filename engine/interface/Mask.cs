namespace Vantor.Engine;

/// <summary>Cuts all that is drawn on its object and below to its rectangle, and lets the pointer find nothing of that outside it.</summary>
[Needs(typeof(RectTransform))]
public sealed class Mask : SceneComponent
{
    protected override void WhenEnabled() => Register(this);
    protected override void WhenDisabled() => Register(null);
    protected override void WhenResized() => Canvas.MarkAround(Transform);

    void Register(Mask? mask)
    {
        ((RectTransform)Transform).Mask = mask;
        Canvas.MarkAround(Transform);
    }
}
