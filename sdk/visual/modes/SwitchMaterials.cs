namespace Vantor.SDK;

/// <summary>
/// The material of all that is drawn on an object and below, in this mode. There is no way back to the materials before:
/// each mode of such a switcher names one.
/// </summary>
public class SwitchMaterials : ModeSwitcher.SwitchData<SwitchMaterials>
{
    public SceneObject Parent;
    public Material Material;

    public override void Apply(bool _isDefault)
    {
        if (Parent == null)
            return;
        foreach (var painter in Parent.GetAllBelow<Painter>())
            painter.SharedMaterial = Material;
        foreach (var picture in Parent.GetAllBelow<UiPainter>())
            picture.Material = Material;
    }

    public override IEnumerable<SwitchMaterials> GetDefaults(IEnumerable<SwitchMaterials> _allData) => [];

    public override bool Equals(SwitchMaterials other) => other != null && Parent == other.Parent && Material == other.Material;
}
