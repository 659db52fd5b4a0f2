namespace Cloverfold.Pictures;

/// <summary>A flat drawing on a surface, such as wallpaper or a rug. Its middle lies on the origin of the part, and it repeats.</summary>
/// <param name="pixels">Premultiplied, in linear light, the top row first.</param>
sealed class Print(System.Numerics.Vector4[] pixels, int width, int height, Vector2 size)
{
    /// <summary>Lays the print over the colour of the surface.</summary>
    public Vector3 Over(Vector3 color, Vector2 at)
    {
        float u = at.X / size.X + 0.5f, v = 0.5f - at.Y / size.Y;
        float x = (u - MathF.Floor(u)) * width + width - 0.5f, y = (v - MathF.Floor(v)) * height + height - 0.5f;
        int left = (int)x % width, top = (int)y % height, right = left + 1 == width ? 0 : left + 1, bottom = top + 1 == height ? 0 : top + 1;
        float across = x - (int)x, down = y - (int)y;
        var ink = (pixels[top * width + left] * (1 - across) + pixels[top * width + right] * across) * (1 - down)
            + (pixels[bottom * width + left] * (1 - across) + pixels[bottom * width + right] * across) * down;
        return color * (1 - ink.W) + new Vector3(ink.X, ink.Y, ink.Z);
    }
}
