namespace Cloverfold.Pictures;

/// <summary>Which triangle is nearest at each point of a picture, and how near.</summary>
sealed class DepthMap
{
    public const float Nothing = -1e9f;

    public DepthMap(int width, int height, bool hasTriangles)
    {
        (Width, Height) = (width, height);
        Depth = new float[width * height];
        Array.Fill(Depth, Nothing);
        if (!hasTriangles)
            return;
        Triangle = new int[Depth.Length];
        Array.Fill(Triangle, -1);
    }

    public int Width { get; }
    public int Height { get; }
    public float[] Depth { get; }

    /// <summary>-1 where there is none.</summary>
    public int[]? Triangle { get; }

    /// <summary>Each corner holds its position in the picture, and its nearness as z.</summary>
    public void Draw(ReadOnlySpan<Vector3> corners)
    {
        for (int i = 0; i + 2 < corners.Length; i += 3)
            Draw(corners[i], corners[i + 1], corners[i + 2], i / 3);
    }

    public void Draw(Vector3 a, Vector3 b, Vector3 c, int index)
    {
        Vector3 low = Vector3.Min(a, Vector3.Min(b, c)), high = Vector3.Max(a, Vector3.Max(b, c));
        int left = Math.Max(0, (int)MathF.Ceiling(low.X - 0.5f)), right = Math.Min(Width - 1, (int)MathF.Floor(high.X - 0.5f));
        int top = Math.Max(0, (int)MathF.Ceiling(low.Y - 0.5f)), bottom = Math.Min(Height - 1, (int)MathF.Floor(high.Y - 0.5f));
        float area = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y);
        if (left > right || top > bottom || MathF.Abs(area) < 1e-6f)
            return;
        // The barycentric weights of b and c, and their change per pixel to the right and downwards.
        float uRight = (c.Y - a.Y) / area, uDown = -(c.X - a.X) / area, vRight = -(b.Y - a.Y) / area, vDown = (b.X - a.X) / area;
        float depthU = b.Z - a.Z, depthV = c.Z - a.Z;
        for (int y = top; y <= bottom; y++)
        {
            float fromX = left + 0.5f - a.X, fromY = y + 0.5f - a.Y, u = fromX * uRight + fromY * uDown, v = fromX * vRight + fromY * vDown;
            int at = y * Width + left;
            for (int x = left; x <= right; x++, at++, u += uRight, v += vRight)
            {
                if (u < -1e-4f || v < -1e-4f || u + v > 1.0002f)
                    continue;
                float depth = a.Z + u * depthU + v * depthV;
                if (depth <= Depth[at])
                    continue;
                Depth[at] = depth;
                if (Triangle != null)
                    Triangle[at] = index;
            }
        }
    }
}
