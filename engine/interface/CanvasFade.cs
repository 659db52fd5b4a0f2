namespace Vantor.Engine;

/// <summary>Makes all pictures on its object and below more transparent; one inside another multiplies.</summary>
[Needs(typeof(RectTransform))]
public sealed class CanvasFade : SceneComponent
{
    /// <summary>Incremented whenever any fade changes.</summary>
    internal static int Changes { get; private set; }

    /// <summary>From 0 (invisible) to 1.</summary>
    [field: Stored]
    public float Alpha
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (field == value)
                return;
            field = value;
            Changes++;
            Drawing.Touch();
        }
    } = 1;

    protected override void WhenEnabled() => Register(this);
    protected override void WhenDisabled() => Register(null);

    void Register(CanvasFade? fade)
    {
        ((RectTransform)Transform).Fade = fade;
        Canvas.MarkAround(Transform);
    }
}
