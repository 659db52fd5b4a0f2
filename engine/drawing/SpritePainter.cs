namespace Vantor.Engine;

/// <summary>Shows a sprite in the object's own x-y plane.</summary>
public sealed class SpritePainter : Painter
{
    VertexBuffer? shape;
    (Sprite Sprite, Texture Texture, SpriteDrawMode Mode, Vector2 Size) shaped;

    [field: Stored]
    public Sprite? Sprite
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            field = value;
            Drawing.Touch();
        }
    }

    [field: Stored]
    public Color Color { get; set => Change(ref field, value); } = Color.White;

    [field: Stored]
    public bool FlipX { get; set => Change(ref field, value); }

    [field: Stored]
    public bool FlipY { get; set => Change(ref field, value); }

    [field: Stored]
    public SpriteDrawMode DrawMode { get; set => Change(ref field, value); }

    /// <summary>Width and height in world units, unless the mode is simple. The sprite's own size if zero.</summary>
    [field: Stored]
    public Vector2 Size
    {
        get => field == default && Sprite != null ? new Vector2(Sprite.Rect.Width, Sprite.Rect.Height) / Sprite.PixelsPerUnit : field;
        set => Change(ref field, value);
    }

    public override Bounds Bounds
    {
        get
        {
            if (Sprite == null) return new Bounds(Transform.Position, default);
            var box = Sprite.Bounds;
            if (DrawMode != SpriteDrawMode.Simple)
            {
                var (low, high) = Frame;
                box = Bounds.FromCorners(new Vector3(low, 0), new Vector3(high, 0));
            }
            if (FlipX) box.Center.X = -box.Center.X;
            if (FlipY) box.Center.Y = -box.Center.Y;
            return box.Through(Transform.LocalToWorld);
        }
    }

    /// <summary>The corners of a sized sprite around its pivot.</summary>
    (Vector2 Low, Vector2 High) Frame
    {
        get
        {
            var pivot = Sprite!.Pivot / new Vector2(Sprite.Rect.Width, Sprite.Rect.Height);
            return (-pivot * Size, (Vector2.One - pivot) * Size);
        }
    }

    protected internal override void Draw(DrawList list)
    {
        if (Sprite == null || Color.A <= 0 || Sprite.Area is not { } area || !list.Use(area.Texture, SharedMaterial, Block)) return;
        var m = Transform.LocalToWorld;
        float flipX = FlipX ? -1 : 1, flipY = FlipY ? -1 : 1;
        Vector3 x = new Vector3(m.M11, m.M12, m.M13) * flipX, y = new Vector3(m.M21, m.M22, m.M23) * flipY, at = m.Translation;
        if (DrawMode != SpriteDrawMode.Simple)
        {
            (m.M11, m.M12, m.M13) = (x.X, x.Y, x.Z);
            (m.M21, m.M22, m.M23) = (y.X, y.Y, y.Z);
            var mesh = Shape(area);
            list.Add(mesh.Vertices, mesh.Triangles, m, Color);
            return;
        }
        var color = list.Shade(Color);
        var (points, uv) = (area.Vertices, area.UV);
        var room = area.Triangles == SpriteArea.Quad ? list.AddQuads(1) : list.Add(points.Length, area.Triangles);
        for (int i = 0; i < room.Length; i++)
        {
            ref var vertex = ref room[i];
            vertex.Position = at + x * points[i].X + y * points[i].Y;
            vertex.Color = color;
            vertex.UV = uv[i];
        }
    }

    VertexBuffer Shape(SpriteArea area)
    {
        var wanted = (Sprite!, area.Texture, DrawMode, Size);
        if (shape != null && shaped.Equals(wanted)) return shape;
        shape ??= new VertexBuffer();
        shaped = wanted;
        shape.Clear();
        var (low, high) = Frame;
        var rect = Rect.FromCorners(low.X, low.Y, high.X, high.Y);
        if (DrawMode == SpriteDrawMode.Sliced) SpriteShapes.Sliced(shape, Sprite!, rect, Color.White, 1 / Sprite!.PixelsPerUnit);
        else SpriteShapes.Tiled(shape, Sprite!, rect, Color.White, 1 / Sprite!.PixelsPerUnit);
        return shape;
    }
}
