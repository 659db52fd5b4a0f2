namespace Vantor.SDK;

/// <summary>Gives all sprites of the targets one material, for good.</summary>
public class TutorialActionSwapMaterials : TutorialAction
{
    public Material Material;

    protected override void Begin()
    {
        foreach (var target in this.TargetObjects())
            foreach (var sprite in target.GetAllBelow<SpritePainter>(true))
                sprite.SharedMaterial = Material;
        Complete();
    }
}
