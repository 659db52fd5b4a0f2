namespace Vantor.Engine;

/// <summary>Shows a sprite in its rectangle, or a plain rectangle without one.</summary>
public class Image : UiPainter
{
    [field: Stored] public Sprite? Sprite { get; set => Change(ref field, value, andMaterial: true, andLayout: true); }
    [field: Stored, Description("stretched whole, stretched between the sprite's borders, repeated, or shown in part")]
    public ImageMode Mode { get; set => Change(ref field, value, andLayout: true); } = ImageMode.Sliced;
    [field: Stored, Description("the direction in which it grows in the mode Filled")]
    public FillKind FillKind { get; set => Change(ref field, value); }

    [field: Stored, Description("the visible part in the mode ImageMode.Filled, from 0 to 1")]
    public float Fill { get; set => Change(ref field, Math.Clamp(value, 0, 1)); } = 1;

    [field: Stored, Description("draws the sprite's own mesh instead of a rectangle")]
    public bool TightMesh { get; set => Change(ref field, value); }

    [field: Stored, Description("shows the whole sprite, undistorted, as large as the rectangle allows")]
    public bool KeepAspect { get; set => Change(ref field, value); }

    public override Texture? MainTexture => Sprite != null ? Sprite.Texture : null;

    /// <summary>Canvas units for one pixel of the sprite.</summary>
    float UnitsPerPixel => (Canvas != null ? Canvas.PixelsPerUnit : Canvas.DefaultPixelsPerUnit) / Sprite!.PixelsPerUnit;

    protected internal override float SizeFor(LayoutSize kind, int axis)
    {
        if (kind != LayoutSize.Preferred || Sprite == null)
            return -1;
        Vector4 border = Sprite.Border;
        bool stretches = border != default && Mode != ImageMode.Simple;
        return UnitsPerPixel * (stretches ? border[axis] + border[axis + 2] : Sprite.Rect.Size[axis]);
    }

    protected override void OnPopulateMesh(VertexBuffer mesh)
    {
        Rect place = Area.Rect;
        if (Sprite == null)
        {
            mesh.AddQuad(place.Min, place.Max, Color, Vector2.Zero, Vector2.One);
        }
        else
        {
            if (KeepAspect)
                place = Fit(Sprite.Rect.Size, place);
            if (Mode == ImageMode.Tiled)
                SpriteShapes.Tiled(mesh, Sprite, place, Color, UnitsPerPixel);
            else if (Mode != ImageMode.Simple && Sprite.Border != default)
                SpriteShapes.Sliced(mesh, Sprite, place, Color, UnitsPerPixel);
            else if (TightMesh)
                AddTight(mesh, Sprite, place);
            else
                SpriteShapes.Stretched(mesh, Sprite, place, Color);
        }
        if (Mode == ImageMode.Filled)
            new FillCut(FillKind, Fill, place).Apply(mesh);
    }

    /// <summary>The sprite's own mesh, stretched so that the whole sprite covers the place.</summary>
    void AddTight(VertexBuffer mesh, Sprite sprite, Rect place)
    {
        Vector2 scale = place.Size / sprite.Rect.Size;
        int first = mesh.Count;
        for (int i = 0; i < sprite.Vertices.Length; i++)
            mesh.AddVertex(new(place.Min + (sprite.Vertices[i] * sprite.PixelsPerUnit + sprite.Pivot) * scale, 0), Color, sprite.UV[i]);
        for (int i = 0; i + 2 < sprite.Triangles.Length; i += 3)
            mesh.AddTriangle(first + sprite.Triangles[i], first + sprite.Triangles[i + 1], first + sprite.Triangles[i + 2]);
    }

    static Rect Fit(Vector2 size, Rect place)
    {
        Vector2 fitted = size * Math.Min(place.Width / size.X, place.Height / size.Y);
        return new(place.Center - fitted / 2, fitted);
    }
}
