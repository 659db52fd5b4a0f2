using System.Numerics;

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
            if (ReferenceEquals(field, value))
                return;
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

    /// <summary>The width and height in world units, except in the simple mode. Zero means the sprite's own size.</summary>
    [field: Stored]
    public Vector2 Size
    {
        get => field == default && Sprite != null ? new Vector2(Sprite.Rect.Width, Sprite.Rect.Height) / Sprite.PixelsPerUnit : field;
        set => Change(ref field, value);
    }

    [field: Stored, Description("a tap on it reaches the thing that it belongs to, and not what lies behind it")]
    public bool CatchesPointer { get; set; } = true;

    public override Bounds Bounds
    {
        get
        {
            ref readonly var m = ref Transform.World;
            if (Sprite == null)
                return new Bounds(m.Translation, default);
            var box = Sprite.Bounds;
            if (DrawMode != SpriteDrawMode.Simple)
            {
                var (low, high) = Frame;
                box = Bounds.FromCorners(new Vector3(low, 0), new Vector3(high, 0));
            }
            float x = FlipX ? -box.Center.X : box.Center.X, y = FlipY ? -box.Center.Y : box.Center.Y;
            Vector4 right = m.GetRow(0), up = m.GetRow(1);
            box.Center = (m.GetRow(3) + right * x + up * y).AsVector3();
            box.Extents = (Vector4.Abs(right) * box.Extents.X + Vector4.Abs(up) * box.Extents.Y).AsVector3();
            return box;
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

    /// <summary>Returns how far from a ray the sprite is seen, in world units: 0 on it, infinity when that is out of reach.</summary>
    /// <param name="inverse">The inverse of the ray's direction.</param>
    internal float GapTo(in Ray ray, Vector3 inverse, float reach)
    {
        const float leastAlpha = 0.1f;
        if (Sprite == null || Color.A < leastAlpha)
            return float.PositiveInfinity;
        var box = Bounds;
        var size = box.Extents + new Vector3(reach);
        if (!Picking.MeetsBox(ray.Origin, inverse, box.Center - size, box.Center + size, out _))
            return float.PositiveInfinity;

        Vector3 from = Transform.ToLocal(ray.Origin), way = Transform.VectorToLocal(ray.Direction), at = from - way * (from.Z / way.Z);
        var point = new Vector2(FlipX ? -at.X : at.X, FlipY ? -at.Y : at.Y);
        float scale = Transform.World.GetRow(0).Length();
        float gap = DrawMode == SpriteDrawMode.Simple ? Sprite.GapTo(point, reach / scale)
            : Silhouette.Distance(point, Rect.FromCorners(Frame.Low.X, Frame.Low.Y, Frame.High.X, Frame.High.Y));
        return gap * scale <= reach ? gap * scale : float.PositiveInfinity;
    }

    protected internal override void Draw(DrawList list)
    {
        if (Sprite == null || Color.A <= 0 || Sprite.Area is not { } area || !list.Use(area.Texture, SharedMaterial, Block))
            return;
        ref readonly var m = ref Transform.World;
        Vector4 right = FlipX ? -m.GetRow(0) : m.GetRow(0), up = FlipY ? -m.GetRow(1) : m.GetRow(1), at = m.GetRow(3);
        if (DrawMode != SpriteDrawMode.Simple)
        {
            var mesh = Shape(area);
            list.Add(mesh.Vertices, mesh.Triangles, Matrix4x4.Create(right, up, m.GetRow(2), at), Color);
            return;
        }
        var color = list.Shade(Color);
        var (points, uv) = (area.Vertices, area.UV);
        var room = ReferenceEquals(area.Triangles, SpriteArea.Quad) ? list.AddQuads(1) : list.Add(points.Length, area.Triangles);
        for (int i = 0; i < room.Length; i++)
            room[i] = new Vertex((at + right * points[i].X + up * points[i].Y).AsVector3(), color, uv[i]);
    }

    VertexBuffer Shape(SpriteArea area)
    {
        var wanted = (Sprite!, area.Texture, DrawMode, Size);
        if (shape != null && shaped.Equals(wanted))
            return shape;
        shape ??= new VertexBuffer();
        shaped = wanted;
        shape.Clear();
        var (low, high) = Frame;
        var rect = Rect.FromCorners(low.X, low.Y, high.X, high.Y);
        if (DrawMode == SpriteDrawMode.Sliced)
            SpriteShapes.Sliced(shape, Sprite!, rect, Color.White, 1 / Sprite!.PixelsPerUnit);
        else
            SpriteShapes.Tiled(shape, Sprite!, rect, Color.White, 1 / Sprite!.PixelsPerUnit);
        return shape;
    }
}
