namespace Vantor.Engine;

/// <summary>Fills rectangles with sprites: stretched, with unstretched borders, or repeated.</summary>
public static class SpriteShapes
{
    /// <summary>One quad: the whole sprite stretched over the rectangle.</summary>
    public static void Stretched(VertexBuffer mesh, Sprite sprite, Rect rect, Color32 color) =>
        AddPart(mesh, sprite, color, rect.Min, rect.Max, default, sprite.Rect.Size);

    /// <summary>Adds up to nine quads. The corners keep their size, the sides stretch in one direction and the middle in both.</summary>
    /// <param name="pixel">The length of one border pixel. Borders that do not fit are scaled down together.</param>
    public static void Sliced(VertexBuffer mesh, Sprite sprite, Rect rect, Color32 color, float pixel, bool fillCenter = true)
    {
        var border = FittingBorder(sprite, rect, pixel);
        var size = sprite.Rect.Size;
        Span<Vector2> at = [rect.Min, rect.Min + new Vector2(border.X, border.Y), rect.Max - new Vector2(border.Z, border.W), rect.Max];
        Span<Vector2> pixels = [default, new(sprite.Border.X, sprite.Border.Y), size - new Vector2(sprite.Border.Z, sprite.Border.W), size];
        // A very narrow middle would blur with its neighbours, so it shows less of its picture instead of being squeezed. Without borders it has none.
        Vector2 middle = (pixels[1] + pixels[2]) / 2, half = (pixels[2] - pixels[1]) / 2;
        for (int axis = 0; axis < 2; axis++)
            if (sprite.Border[axis] + sprite.Border[axis + 2] > 0)
                half[axis] = Math.Min(half[axis], (at[2] - at[1])[axis] / pixel / 2);
        Span<Vector2> from = [default, middle - half, pixels[2]], to = [pixels[1], middle + half, size];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                if (fillCenter || row != 1 || column != 1)
                    AddPart(mesh, sprite, color, new(at[column].X, at[row].Y), new(at[column + 1].X, at[row + 1].Y),
                        new(from[column].X, from[row].Y), new(to[column].X, to[row].Y));
    }

    /// <summary>
    /// Corners keep their size; sides and middle repeat from the lower left. Between borders they are stretched a little until whole ones fit, so that
    /// the pattern meets the next corner. Without borders the last one is cut.
    /// </summary>
    /// <param name="pixel">The length of a pixel.</param>
    public static void Tiled(VertexBuffer mesh, Sprite sprite, Rect rect, Color32 color, float pixel)
    {
        var border = FittingBorder(sprite, rect, pixel);
        Vector2 size = sprite.Rect.Size, low = new(sprite.Border.X, sprite.Border.Y), high = size - new Vector2(sprite.Border.Z, sprite.Border.W);
        Vector2 from = rect.Min + new Vector2(border.X, border.Y), to = rect.Max - new Vector2(border.Z, border.W), tile = (high - low) * pixel;
        // Tiny tiles over a huge area would take for ever.
        if (tile.X <= 0 || tile.Y <= 0 || (to.X - from.X) / tile.X * ((to.Y - from.Y) / tile.Y) > 16000)
        {
            Sliced(mesh, sprite, rect, color, pixel);
            return;
        }
        if (sprite.Border != default)
            tile = (to - from) / Vector2.Max(Vector2.One, Vector2.Round((to - from) / tile));
        Repeat(from, to, tile, low, high);
        if (sprite.Border == default)
            return;
        Repeat(new(from.X, rect.YMin), new(to.X, from.Y), new(tile.X, border.Y), new(low.X, 0), new(high.X, low.Y));
        Repeat(new(from.X, to.Y), new(to.X, rect.YMax), new(tile.X, border.W), new(low.X, high.Y), new(high.X, size.Y));
        Repeat(new(rect.XMin, from.Y), new(from.X, to.Y), new(border.X, tile.Y), new(0, low.Y), new(low.X, high.Y));
        Repeat(new(to.X, from.Y), new(rect.XMax, to.Y), new(border.Z, tile.Y), new(high.X, low.Y), new(size.X, high.Y));
        AddPart(mesh, sprite, color, rect.Min, from, default, low);
        AddPart(mesh, sprite, color, new(to.X, rect.YMin), new(rect.XMax, from.Y), new(high.X, 0), new(size.X, low.Y));
        AddPart(mesh, sprite, color, new(rect.XMin, to.Y), new(from.X, rect.YMax), new(0, high.Y), new(low.X, size.Y));
        AddPart(mesh, sprite, color, to, rect.Max, high, size);

        void Repeat(Vector2 start, Vector2 end, Vector2 step, Vector2 pixelsFrom, Vector2 pixelsTo)
        {
            if (step.X <= 0 || step.Y <= 0)
                return;
            // A last tile of less than a thousandth is a rounding error.
            for (float y = start.Y; y < end.Y - step.Y * 1e-3f; y += step.Y)
                for (float x = start.X; x < end.X - step.X * 1e-3f; x += step.X)
                {
                    var corner = Vector2.Min(new Vector2(x, y) + step, end);
                    var part = (corner - new Vector2(x, y)) / step;
                    AddPart(mesh, sprite, color, new(x, y), corner, pixelsFrom, pixelsFrom + (pixelsTo - pixelsFrom) * part);
                }
        }
    }

    /// <summary>Adds the quad for a part of the sprite, without the transparent margins that the texture does not store.</summary>
    /// <param name="pixelsFrom">The part's lower left corner in pixels of the sprite's rectangle.</param>
    static void AddPart(VertexBuffer mesh, Sprite sprite, Color32 color, Vector2 from, Vector2 to, Vector2 pixelsFrom, Vector2 pixelsTo)
    {
        var stored = sprite.TextureRect;
        if (sprite.Texture == null || to.X <= from.X || to.Y <= from.Y)
            return;
        Vector2 low = Vector2.Max(pixelsFrom, sprite.TextureRectOffset), high = Vector2.Min(pixelsTo, sprite.TextureRectOffset + stored.Size);
        if (high.X <= low.X || high.Y <= low.Y)
            return;
        Vector2 scale = (to - from) / (pixelsTo - pixelsFrom), shift = stored.Position - sprite.TextureRectOffset,
            texel = Vector2.One / new Vector2(sprite.Texture.Width, sprite.Texture.Height);
        mesh.AddQuad(from + (low - pixelsFrom) * scale, from + (high - pixelsFrom) * scale, color, (low + shift) * texel, (high + shift) * texel);
    }

    static Vector4 FittingBorder(Sprite sprite, Rect rect, float pixel)
    {
        var border = sprite.Border * pixel;
        float across = border.X + border.Z, up = border.Y + border.W;
        if (across > rect.Width)
            (border.X, border.Z) = (border.X * rect.Width / across, border.Z * rect.Width / across);
        if (up > rect.Height)
            (border.Y, border.W) = (border.Y * rect.Height / up, border.W * rect.Height / up);
        return border;
    }
}
