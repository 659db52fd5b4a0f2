/*
 * Gives a Painter or a UiPainter another material and ignores other components. The defaults hold
 * the materials found while the template is loaded, before a mode is applied.
 */
namespace Vantor.SDK;

/// <summary>The material of a painter or a picture of the interface in this mode.</summary>
public class SwitchMaterial : ModeSwitcher.SwitchData<SwitchMaterial>
{
    public SceneComponent Graphic;
    public Material Material;

    public override void Apply(bool _isDefault)
    {
        if (Graphic == null)
            return;
        if (Graphic is Painter painter)
            painter.SharedMaterial = Material;
        else if (Graphic is UiPainter picture)
            picture.Material = Material;
    }

    public override IEnumerable<SwitchMaterial> GetDefaults(IEnumerable<SwitchMaterial> _allData) => GenerateDefaults(_allData,
        static (made, data) => made.Equals(data),
        static data => new() { Graphic = data.Graphic, Material = Present(data.Graphic) });

    /// <summary>
    /// The materials are compared themselves, not their contents.
    /// </summary>
    public override bool Equals(SwitchMaterial other) => other != null && Graphic == other.Graphic && Material == other.Material;

    /// <summary>
    /// A picture with the default material of the interface yields null, so its default entry
    /// assigns null instead of that shared material. Components of other kinds yield null too,
    /// which Apply never uses.
    /// </summary>
    static Material Present(SceneComponent graphic) => graphic switch
    {
        Painter painter => painter.SharedMaterial,
        UiPainter picture when picture.Material != Material.DefaultInterface => picture.Material,
        _ => null,
    };
}
