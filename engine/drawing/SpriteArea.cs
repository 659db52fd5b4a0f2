namespace Vantor.Engine;

/// <summary>The area of a texture in which a sprite is stored.</summary>
sealed class SpriteArea
{
    public required Texture Texture { get; init; }

    /// <summary>The stored part in the texture, in pixels.</summary>
    public required Rect Rect { get; init; }

    /// <summary>Where the stored part begins inside the whole sprite, in pixels.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>Its place in a shared page, or null if the texture is its own.</summary>
    public SpritePlace? Place { get; init; }

    public SpritePacking Packing { get; init; }

    /// <summary>The mesh around the visible pixels: points from the pivot, in world units.</summary>
    public required Vector2[] Vertices { get; init; }

    public required Vector2[] UV { get; init; }
    public required ushort[] Triangles { get; init; }

    public static readonly ushort[] Quad = [0, 1, 2, 0, 2, 3];

    /// <summary>An area whose mesh is the stored rectangle: bottom left, top left, top right, bottom right.</summary>
    public static SpriteArea Whole(Texture texture, Rect rect, Vector2 offset, Vector2 pivot, float pixelsPerUnit, SpritePlace? place = null)
    {
        Vector2 low = (offset - pivot) / pixelsPerUnit, high = low + new Vector2(rect.Width, rect.Height) / pixelsPerUnit;
        var texel = new Vector2(1f / texture.Width, 1f / texture.Height);
        Vector2 from = new Vector2(rect.X, rect.Y) * texel, to = new Vector2(rect.X + rect.Width, rect.Y + rect.Height) * texel;
        return new SpriteArea
        {
            Texture = texture,
            Place = place,
            Rect = rect,
            Offset = offset,
            Vertices = [low, new(low.X, high.Y), high, new(high.X, low.Y)],
            UV = [from, new(from.X, to.Y), to, new(to.X, from.Y)],
            Triangles = Quad,
        };
    }

    /// <summary>Returns the stored area of a part of the sprite, with its own pivot.</summary>
    public SpriteArea Cut(Rect part, Vector2 pivot, float pixelsPerUnit)
    {
        float left = Math.Max(part.X, Offset.X), right = Math.Max(left, Math.Min(part.X + part.Width, Offset.X + Rect.Width));
        return Whole(Texture, new Rect(Rect.X + left - Offset.X, Rect.Y, right - left, Rect.Height), new Vector2(left - part.X, Offset.Y), pivot, pixelsPerUnit, Place);
    }

    /// <summary>Notes that the sprite is needed. Returns false if the area is out of date.</summary>
    public bool Use() => Place is null || Place.Use();
}
