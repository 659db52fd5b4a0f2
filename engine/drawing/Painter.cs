namespace Vantor.Engine;

/// <summary>Draws one thing of the scene with materials: a sprite, a mesh, particles.</summary>
public abstract class Painter : DrawUnit
{
    [Stored("Materials")]
    Material?[] materials = [];
    bool ownsMaterial;

    /// <summary>The material, shared with others: changing it changes them too. None is the default one.</summary>
    public Material? SharedMaterial
    {
        get => materials.Length > 0 ? materials[0] : null;
        set
        {
            if (materials.Length == 0) materials = [value];
            else materials[0] = value;
            ownsMaterial = false;
            Drawing.Touch();
        }
    }

    /// <summary>One material for each part of what is drawn. Write it back after a change.</summary>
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

    /// <summary>This painter's own material: reading or writing it makes a copy, so that changes touch nobody else.</summary>
    public Material Material
    {
        get
        {
            if (!ownsMaterial) Material = SharedMaterial == null ? Material.Default : SharedMaterial;
            return SharedMaterial!;
        }
        set
        {
            SharedMaterial = value == null ? null : new Material(value);
            ownsMaterial = value != null;
        }
    }

    /// <summary>Values that win over the material's, for this painter alone. None by default.</summary>
    public MaterialBlock? Block { get; set => Change(ref field, value); }

    /// <summary>The material of a part; the last one serves all parts beyond.</summary>
    protected Material? MaterialOf(int part) => materials.Length == 0 ? null : materials[Math.Min(part, materials.Length - 1)];
}
