namespace Vantor.SDK;

/// <summary>
/// Colours a text or picture. A text's outline and shadow change too, and have their own colours for the good and bad text
/// colours.
/// </summary>
public class BindColor : BindLabel<Color, UiPainter>
{
    public bool recolorOutlines = true;

    TextOutline outline;
    TextShadow shadow;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        CacheComponents();
    }

    protected override void Render() => ExtendedChangeColor(Value);

    void CacheComponents()
    {
        if (!recolorOutlines || target == null)
            return;
        outline = target.SceneObject.Get<TextOutline>();
        shadow = target.SceneObject.Get<TextShadow>();
    }

    void ExtendedChangeColor(Color color)
    {
        target.Color = color;
        var effect = GUIItem.OutlineFor(color);
        if (outline != null)
            outline.Color = effect;
        if (shadow != null)
            shadow.Color = effect;
    }
}
