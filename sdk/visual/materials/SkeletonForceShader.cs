/*
 * Enabling takes the material of a sprite painter below the puppet as the original, and overrides
 * it with an instance of ReferenceMaterial that has the original's texture. Disabling or
 * ClearMaterial ends the override and destroys the instance.
 */
namespace Vantor.SDK;

/// <summary>While it is enabled, a puppet in the world is drawn with the look of another material and its own pictures.</summary>
public class SkeletonForceShader : SceneComponent
{
    public Material ReferenceMaterial;

    Puppet puppet;
    Material original, instantiatedMaterial;

    public void ClearMaterial()
    {
        // A null instance means that no override is active, so repeated calls do nothing.
        if (instantiatedMaterial == null)
            return;
        // The puppet must let go of the instance before it is destroyed.
        if (puppet != null)
            puppet.Override(original, null);
        Destroy(instantiatedMaterial);
        instantiatedMaterial = null;
    }

    protected override void WhenEnabled()
    {
        puppet = SceneObject.GetBelow<Puppet>();
        var part = puppet == null ? null : puppet.SceneObject.GetBelow<SpritePainter>(true);
        if (part == null)
            return;
        original = part.SharedMaterial != null ? part.SharedMaterial : Material.Default;
        if (original.Look == ReferenceMaterial.Look)
            return;
        instantiatedMaterial = new Material(ReferenceMaterial) { MainTexture = original.MainTexture };
        puppet.Override(original, instantiatedMaterial);
    }

    protected override void WhenDisabled() => ClearMaterial();
}
