namespace Vantor.Engine;

/// <summary>
/// A picture with a pivot, a size in the world and borders for stretching. Its pixels are an area of a texture. A sprite in an atlas loads them when
/// it is first drawn.
/// </summary>
[LoadedBy(typeof(SpriteLoader), ".png", ".svg", ".webp", ".jpg")]
public sealed class Sprite : EngineObject
{
    readonly AtlasSlot? slot;
    readonly Sprite? strip;
    Sprite[]? frames;
    SpriteArea? area;

    Sprite(SpriteInfo info, Rect rect)
    {
        ObjectName = info.Name;
        (Rect, Pivot, PixelsPerUnit, Border) = (rect, info.Pivot, info.PixelsPerUnit, info.Border);
        Bounds = new Bounds(new Vector3((rect.Size / 2 - Pivot) / PixelsPerUnit, 0), new Vector3(rect.Size / PixelsPerUnit, 0));
    }

    internal Sprite(SpriteInfo info, AtlasSlot slot) : this(info, new Rect(0, 0, info.Size.X, info.Size.Y)) => (this.slot, FrameCount) = (slot, info.Frames);

    /// <summary>One frame of a strip.</summary>
    Sprite(Sprite strip, int frame, int width)
        : this(new SpriteInfo($"{strip.ObjectName} {frame}", default, strip.Pivot, strip.PixelsPerUnit, default), new Rect(frame * width, 0, width, strip.Rect.Height)) =>
        this.strip = strip;

    /// <summary>
    /// The whole sprite in pixels, including its margins. It is an area of the texture if the sprite has its own, and starts at (0, 0) if the sprite
    /// is in an atlas.
    /// </summary>
    public Rect Rect { get; }

    /// <summary>The point that lies on the object's position, in pixels from the corner of <see cref="Rect"/>.</summary>
    public Vector2 Pivot { get; }

    public float PixelsPerUnit { get; }

    /// <summary>The parts that do not stretch: left, bottom, right and top, in pixels.</summary>
    public Vector4 Border { get; }

    /// <summary>The animation frames that lie side by side in this sprite. A single picture is its own only frame.</summary>
    public IReadOnlyList<Sprite> Frames
    {
        get
        {
            if (frames != null)
                return frames;
            if (FrameCount == 1)
                return frames = [this];
            frames = new Sprite[FrameCount];
            for (int i = 0; i < frames.Length; i++)
                frames[i] = new Sprite(this, i, (int)Rect.Width / FrameCount);
            return frames;
        }
    }

    internal int FrameCount { get; set; } = 1;

    /// <summary>Where it can be seen; null for a sprite with its own texture, which counts as seen all over.</summary>
    internal Silhouette? Silhouette { get; init; }

    /// <summary>Whether it shares its texture with others.</summary>
    public bool IsPacked => slot is not null || strip is { IsPacked: true };

    public SpritePacking Packing => Area?.Packing ?? SpritePacking.Rectangle;

    /// <summary>Null while its atlas is not loaded.</summary>
    public Texture? Texture => Area?.Texture;

    /// <summary>The part of the sprite that the texture really holds, in pixels of the texture.</summary>
    public Rect TextureRect => Area?.Rect ?? default;

    /// <summary>Where that part begins inside <see cref="Rect"/>.</summary>
    public Vector2 TextureRectOffset => Area?.Offset ?? default;

    /// <summary>The vertices of its mesh, relative to the pivot, in world units.</summary>
    public ReadOnlySpan<Vector2> Vertices => Area?.Vertices;

    /// <summary>The texture coordinates of each vertex, from 0 to 1.</summary>
    public ReadOnlySpan<Vector2> UV => Area?.UV;

    public ReadOnlySpan<ushort> Triangles => Area?.Triangles;

    /// <summary>The whole sprite around its pivot, in world units.</summary>
    public Bounds Bounds { get; }

    /// <summary>The sprite's area in its texture. Reading it requests the atlas if that is not loaded.</summary>
    internal SpriteArea? Area
    {
        get
        {
            if (area is not null && area.Use())
                return area;
            if (strip != null)
                return area = strip.Area?.Cut(Rect, Pivot, PixelsPerUnit);
            return slot?.Ask() is { } atlas ? area = atlas.AreaOf(ObjectName) : null;
        }
    }

    /// <summary>Returns the distance from a point to what is seen of the sprite: 0 on it, infinity when that is out of reach.</summary>
    /// <param name="point">From the pivot, in world units, like the other lengths.</param>
    internal float GapTo(Vector2 point, float reach)
    {
        var pixel = point * PixelsPerUnit + Pivot;
        var gap = (strip == null ? this : strip).Silhouette is { } shape ? shape.Gap(pixel + Rect.Position, reach * PixelsPerUnit, Rect)
            : Silhouette.Distance(pixel, new Rect(Vector2.Zero, Rect.Size));
        return gap / PixelsPerUnit;
    }

    /// <summary>A sprite over a part of a texture, given in pixels; the pivot from 0 to 1 inside it.</summary>
    public static Sprite Create(Texture texture, Rect rect, Vector2 pivot, float pixelsPerUnit = 100, Vector4 border = default)
    {
        if (pixelsPerUnit <= 0)
            throw new ArgumentException($"A sprite needs pixels in a world unit, not {pixelsPerUnit}.");
        var info = new SpriteInfo(texture.ObjectName, new Int2((int)rect.Width, (int)rect.Height), pivot * rect.Size, pixelsPerUnit, border);
        return new Sprite(info, rect) { area = SpriteArea.Whole(texture, rect, default, info.Pivot, pixelsPerUnit) };
    }

    /// <summary>Lets go of an area in a retired page, which would otherwise stay in memory with the places of all its sprites.</summary>
    internal void ForgetRetired()
    {
        if (area?.Place is { Page.IsRetired: true })
            area = null;
        if (FrameCount == 1 || frames == null)
            return;
        foreach (var frame in frames)
            frame.ForgetRetired();
    }

    /// <summary>Called when the atlas was replaced. The sprite looks up its area again when it is next drawn.</summary>
    internal void Forget()
    {
        area = null;
        if (FrameCount == 1 || frames == null)
            return;
        foreach (var frame in frames)
            frame.Forget();
    }
}
