namespace Vantor.SDK;

/// <summary>
/// Sets the material of everything that is drawn on and below an object in this mode. The previous materials are not restored, so every mode of the
/// switcher must name one.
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
