namespace Vantor.Game;

/// <summary>
/// A patch of grass: mown and wild grass in one pass, which run into each other and are here lighter, there darker, so that nobody sees how
/// the pictures repeat.
/// </summary>
public sealed class GrassPatch : Painter
{
    /// <summary>The pictures are so many cells wide and deep, counted along both axes together.</summary>
    const float Period = 16;

    /// <summary>The tint tells how light the grass is, how wild, and how dry.</summary>
    static readonly Look look = new("grass", """
        vec3 c = mix(texture(image, at).rgb, texture(second, at).rgb, tint.g);
        return vec4(c * (.72 + .56 * tint.r) * vec3(1. + .22 * tint.b, 1., 1. - .25 * tint.b), 1.);
        """);

    static readonly int secondTexture = Material.PropertyId("_SecondTex");

    readonly VertexBuffer mesh = new();
    int size;

    public override Bounds Bounds => new(Transform.Position + new Vector3(size / 2f, 0, size / 2f), new(size, 0, size));

    public static Material MakeMaterial(Texture meadow, Texture wild)
    {
        meadow.Wrap = wild.Wrap = TextureWrap.Repeat;
        var material = new Material(look) { MainTexture = meadow };
        material.Set(secondTexture, wild);
        return material;
    }

    public void Lay(Ground ground, Int2 from, int cells, Material material)
    {
        size = cells;
        SharedMaterial = material;
        SortLayer = SortLayers.Find("Ground")!.Value;
        for (var x = 0; x <= cells; x++)
            for (var z = 0; z <= cells; z++)
            {
                int atX = from.X + x, atZ = from.Y + z;
                mesh.AddVertex(new(x, 0, z), TintAt(ground, atX, atZ), new Vector2(atX - atZ, atX + atZ) / Period);
                if (x == 0 || z == 0)
                    continue;
                var last = mesh.Count - 1;
                mesh.AddTriangle(last, last - 1, last - cells - 2);
                mesh.AddTriangle(last, last - cells - 2, last - cells - 1);
            }
    }

    protected override void Draw(DrawList list)
    {
        if (list.Use(null, SharedMaterial, Block))
            list.Add(mesh, Transform.LocalToWorld);
    }

    static Color32 TintAt(Ground ground, int x, int z)
    {
        var hills = Maths.Noise(x * 0.13f + 40, z * 0.13f) * 0.65f + Maths.Noise(x * 0.31f, z * 0.31f + 70) * 0.35f;
        var wild = ground.Share(GroundKind.Wild, x, z, 2);
        var dry = ground.Share(GroundKind.Path, x, z, 1) * 0.5f + Math.Max(0, Maths.Noise(x * 0.09f + 9, z * 0.09f + 31) - 0.55f);
        return new Color(hills, wild, dry);
    }
}
