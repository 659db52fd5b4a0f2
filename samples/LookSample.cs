/*
 * Each public method triggers one visual change: modes, materials, a counter or the drawer.
 * WhenCreated must have run before Slide, since it makes the tweener that Slide plays forward or
 * back.
 */
namespace Vantor.Samples;

/// <summary>Cycles mode switchers through their modes and pictures through their materials, and slides a panel in and out.</summary>
public sealed class LookSample : SceneComponent
{
    public ModeSwitcher[] Switchers = [];

    [Description("the images that turn grey and back")] public Image[] Greyed = [];

    public CounterTextAnimated Counter;

    [Description("the panel that slides in and out")] public RectTransform Drawer;

    SpriteMode mode;
    FloatLinearTweener slide;

    public void Next()
    {
        // The remainder wraps round: with three modes, 2 is followed by 0.
        foreach (var switcher in Switchers)
            switcher.Mode = (switcher.Mode + 1) % switcher.Count;
    }

    public void Grey()
    {
        var next = mode == SpriteMode.Normal ? SpriteMode.Grayscale : SpriteMode.Normal;
        foreach (var image in Greyed)
            image.Material = Materials.Swap(image, image.Material, mode, next);
        // Changed only after the loop, because each swap needs both the old and the new mode.
        mode = next;
    }

    public void Count() => Counter.Set(0, 12500, text => TweenScaleMulti.Begin(text.SceneObject, 0.3f, Vector3.One, new(1, 1, 1), new(1.2f, 1.2f, 1), new(1, 1, 1)));

    /// <summary>Reverses the slide from its current position.</summary>
    public void Slide()
    {
        if (slide.direction)
            slide.PlayReverse();
        else
            slide.PlayForward();
    }

    protected override void WhenCreated()
    {
        slide = SceneObject.Add<FloatLinearTweener>();
        // Each position is computed from this starting point, so repeated slides do not add up. At
        // the end the drawer lies 70 percent of its width to the left, after the brief overshoot
        // of the easing.
        var home = Drawer.AnchoredPosition;
        slide.Set(0, 0, 1, 1.5f, 2.5f, way => Drawer.AnchoredPosition = home - new Vector2(Easing.easeOutBack(0, Drawer.SizeDelta.X * 0.7f, way), 0), null);
    }
}
