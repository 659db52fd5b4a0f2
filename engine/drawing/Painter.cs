namespace Vantor.Engine;

/// <summary>Draws one thing of the scene with materials: a sprite, a mesh, particles.</summary>
public abstract class Painter : DrawUnit
{
    [Stored("Materials")]
    Material?[] materials = [];
    bool ownsMaterial;

    /// <summary>The shared material. Changing it affects all painters that use it. Null means the default material.</summary>
    public Material? SharedMaterial
    {
        get => materials.Length > 0 ? materials[0] : null;
        set
        {
            if (materials.Length == 0)
                materials = [value];
            else
                materials[0] = value;
            ownsMaterial = false;
            Drawing.Touch();
        }
    }

    /// <summary>One material for each part of what is drawn. Assign the array again after changing it.</summary>
    public Material?[] SharedMaterials
    {
        get => materials;
        set
        {
            materials = value ?? [];
            ownsMaterial = false;
            Drawing.Touch();
        }
    }

    /// <summary>This painter's own material. Reading or writing it makes a copy, so that changes do not affect other painters.</summary>
    public Material Material
    {
        get
        {
            if (!ownsMaterial)
                Material = SharedMaterial == null ? Material.Default : SharedMaterial;
            return SharedMaterial!;
        }
        set
        {
            SharedMaterial = value == null ? null : new Material(value);
            ownsMaterial = value != null;
        }
    }

    /// <summary>Values that override the material's for this painter only. Null by default.</summary>
    public MaterialBlock? Block { get; set => Change(ref field, value); }

    /// <summary>Returns the material of a part. The last material is used for all further parts.</summary>
    protected Material? MaterialOf(int part) => materials.Length == 0 ? null : materials[Math.Min(part, materials.Length - 1)];
}
