namespace Vantor.Engine;

/// <summary>Gives its own rectangle the length that its content needs.</summary>
[Needs(typeof(RectTransform))]
public sealed class SizeFitter : SceneComponent
{
    [field: Stored, Description("makes the rectangle as wide as its content")]
    public bool Width { get; set => Change(ref field, value); }

    [field: Stored, Description("makes the rectangle as high as its content")]
    public bool Height { get; set => Change(ref field, value); }

    internal bool Fits(int axis) => axis == 0 ? Width : Height;

    internal void Fit(int axis)
    {
        if (Fits(axis))
            ((RectTransform)Transform).SetSize(axis, Layout.Own((RectTransform)Transform, axis));
    }

    protected override void WhenEnabled() => Register(this);
    protected override void WhenDisabled() => Register(null);

    void Register(SizeFitter? fitter)
    {
        ((RectTransform)Transform).Fitter = fitter;
        Layout.Mark(Transform);
    }

    void Change(ref bool field, bool value)
    {
        if (field == value)
            return;
        field = value;
        Layout.Mark(Transform);
    }
}
