/*
 * Colours a SpritePainter or a UiPainter and ignores other components. The default is read from
 * the component before a mode is shown, so a switch first brings back the template's colour.
 */
namespace Vantor.SDK;

/// <summary>The colour of a sprite painter or a picture of the interface in this mode.</summary>
public class SwitchColor : ModeSwitcher.SwitchData<SwitchColor>
{
    public SceneComponent Graphic;
    public Color Color = Color.White;

    public override void Apply(bool _isDefault)
    {
        if (Graphic == null)
            return;
        if (Graphic is SpritePainter painter)
            painter.Color = Color;
        else if (Graphic is UiPainter picture)
            picture.Color = Color;
    }

    /// <summary>
    /// Compares components only, so three modes that colour the same picture share one default.
    /// </summary>
    public override IEnumerable<SwitchColor> GetDefaults(IEnumerable<SwitchColor> _allData) => GenerateDefaults(_allData,
        static (made, data) => made.Graphic == data.Graphic,
        static data => new() { Graphic = data.Graphic, Color = data.Graphic is SpritePainter painter ? painter.Color : data.Graphic is UiPainter picture ? picture.Color : Color.White });

    public override bool Equals(SwitchColor other)
    {
        if (other == null || Graphic != other.Graphic)
            return false;
        // The squared distance is compared, so colours closer than 0.00001 count as equal, which
        // absorbs rounding.
        float r = Color.R - other.Color.R, g = Color.G - other.Color.G, b = Color.B - other.Color.B, a = Color.A - other.Color.A;
        return r * r + g * g + b * b + a * a < 1e-10f;
    }
}
