namespace Cloverfold.Pictures;

/// <summary>
/// Paints pieces of ground. Places on it count in cells, to the lower right and to the lower left of the screen. Colours are those
/// of the screen: the ground takes no light.
/// </summary>
sealed class GroundPainter(GroundText text)
{
    /// <summary>Grass joins itself after so many cells.</summary>
    public const int Period = 8;

    const int Fineness = 4, TuftsACell = 5;

    // Neighbours overlap by some pixels, so that no seam shows between them, seen from afar either.
    const float Overlap = 5;

    /// <summary>A rectangle of the screen that joins itself on all sides, as wide as the period.</summary>
    public static Drawn PaintSheet(float cell, Func<Vector2, Vector4> colorAt)
    {
        int width = (int)(Period * cell);
        return Paint(width, width / 2, cell, colorAt);
    }

    /// <summary>A piece so many cells wide and deep, given its colour and strength at each place.</summary>
    public static Drawn Paint(int cells, float cell, Func<Vector2, Vector4> colorAt)
    {
        int width = (int)(cells * cell) + 4 * (int)Overlap;
        return Paint(width, width / 2, cell, place =>
        {
            place += new Vector2(cells / 2f);
            return MathF.Min(place.X, place.Y) < -Overlap / cell || MathF.Max(place.X, place.Y) > cells + Overlap / cell ? default : colorAt(place);
        });
    }

    /// <param name="colorAt">Gets places as seen from the middle.</param>
    static Drawn Paint(int width, int height, float cell, Func<Vector2, Vector4> colorAt)
    {
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                var sum = Vector4.Zero;
                for (int i = 0; i < Fineness * Fineness; i++)
                {
                    float right = (x + (i % Fineness + 0.5f) / Fineness - width / 2f) / cell, down = (y + (i / Fineness + 0.5f) / Fineness - height / 2f) / cell * 2;
                    var color = colorAt(new Vector2(down + right, down - right));
                    sum += new Vector4(color.X * color.W, color.Y * color.W, color.Z * color.W, color.W);
                }
                if (sum.W <= 0) continue;
                int at = (y * width + x) * 4;
                for (int i = 0; i < 3; i++) pixels[at + i] = (byte)(sum[i] / sum.W * 255 + 0.5f);
                pixels[at + 3] = (byte)(sum.W / (Fineness * Fineness) * 255 + 0.5f);
            }
        });
        return new Drawn(ModelPainter.ToBitmap(pixels, width, height), new Int2(width / 2, height / 2));
    }

    public Vector4 GrassAt(Vector2 place)
    {
        float hills = Noise.Soft(place.X, place.Y, Period) * 0.75f + Noise.Soft(place.X * 3, place.Y * 3, Period * 3) * 0.25f;
        var color = Vector3.Lerp(text.Color("shade"), text.Color("light"), Noise.Step(0.2f, 0.8f, hills));
        for (int i = (int)MathF.Floor(place.X * TuftsACell) - 1; i <= (int)MathF.Floor(place.X * TuftsACell) + 1; i++)
            for (int j = (int)MathF.Floor(place.Y * TuftsACell) - 1; j <= (int)MathF.Floor(place.Y * TuftsACell) + 1; j++)
                color = WithTuft(color, place, i, j);
        return new Vector4(color, 1);
    }

    /// <summary>Three blades that stand where a grid has a tuft, or a small flower.</summary>
    Vector3 WithTuft(Vector3 color, Vector2 place, int i, int j)
    {
        const int Around = Period * TuftsACell;
        int x = (i % Around + Around) % Around, y = (j % Around + Around) % Around;
        float chance = Noise.At(x, y + 500), share = text.Number("tufts");
        if (chance > share + text.Number("flowers")) return color;
        var root = new Vector2(i + 0.2f + 0.6f * Noise.At(x + 900, y), j + 0.2f + 0.6f * Noise.At(x, y + 900)) / TuftsACell;
        float right = ((place.X - place.Y) - (root.X - root.Y)) / 2, up = ((root.X + root.Y) - (place.X + place.Y)) / 4;
        if (chance > share)
        {
            float far = new Vector2(right, up * 1.3f).Length(), turn = MathF.Atan2(up, right);
            return far < 0.008f ? text.Color("middle") : far < 0.02f + 0.006f * MathF.Cos(turn * 5) ? text.Color("petals") : color;
        }
        for (int blade = -1; blade <= 1; blade++)
        {
            float height = (blade == 0 ? 0.062f : 0.042f) * text.Number("length"), share2 = up / height;
            if (share2 is < 0 or > 1) continue;
            if (MathF.Abs(right - blade * (0.014f + 0.022f * share2)) < 0.0085f * (1 - share2 * 0.8f))
                return Vector3.Lerp(color, text.Color(chance > share / 2 ? "bright-blades" : "dark-blades"), 0.75f);
        }
        return color;
    }

    /// <summary>A trodden path; corners as in <see cref="Corners"/>.</summary>
    public Vector4 PathAt(int corners, Vector2 place)
    {
        float inside = Corners.At(corners, place) + Wobble(place) - 0.4f;
        // Grass darkens where it bends over the edge, and the edge itself is soft.
        if (inside < -0.06f) return default;
        var edge = new Vector4(text.Color("border"), 0.35f * Noise.Step(-0.06f, 0, inside));
        if (inside < 0) return edge;
        var color = Vector3.Lerp(text.Color("shade"), text.Color("light"), Noise.Step(0.2f, 0.8f, Noise.Soft(place.X * 3 + 3, place.Y * 3, 3)));
        color = WithPebble(color, place, inside);
        float whole = Noise.Step(0, 0.035f, inside);
        return Vector4.Lerp(edge, new Vector4(Vector3.Lerp(text.Color("rim"), color, Noise.Step(0.02f, 0.12f, inside)), 1), whole);
    }

    Vector3 WithPebble(Vector3 color, Vector2 place, float inside)
    {
        const int ACell = 7;
        float x = place.X * ACell + 0.5f, y = place.Y * ACell + 0.5f;
        int i = (int)x, j = (int)y;
        float chance = Noise.At(i % ACell, j % ACell + 40);
        if (chance > 0.2f || inside < 0.12f) return color;
        float dx = x - i - 0.5f, dy = y - j - 0.5f, far = MathF.Sqrt(dx * dx + dy * dy + dx * dy * 0.5f), size = 0.15f + chance;
        return far > size ? color : far < size - 0.1f && dx + dy < 0.1f ? text.Color("pebbles") : Vector3.Lerp(color, text.Color("rim"), 0.5f);
    }

    /// <summary>Water with its banks: the far ones are higher on the screen, since they face the eye.</summary>
    public Vector4 WaterAt(int corners, Vector2 place)
    {
        float inside = Corners.At(corners, place) + Wobble(place) - 0.42f;
        if (inside < -0.05f) return default;
        if (inside < 0) return new Vector4(text.Color("border"), 0.35f * Noise.Step(-0.05f, 0, inside));
        float far = Corners.FarnessAt(corners, place), bank = 0.045f + 0.11f * MathF.Max(0, far);
        if (inside < bank) return new Vector4(BankAt(inside / bank, place), 1);
        inside -= bank;
        var color = Vector3.Lerp(text.Color("shallow"), text.Color("middle"), Noise.Step(0.02f, 0.30f, inside));
        color = Vector3.Lerp(color, text.Color("deep"), Noise.Step(0.3f, 0.55f, inside));
        // One short wave a piece: more would show that all pieces are alike.
        Vector2 wave = place - new Vector2(0.5f, 0.4f);
        float along = wave.X - wave.Y, across = wave.X + wave.Y - 0.05f * MathF.Sin(along * 14);
        if (inside > 0.1f && MathF.Abs(along) < 0.3f) color = Vector3.Lerp(color, text.Color("waves"), 0.4f * Noise.Step(0.022f, 0.012f, MathF.Abs(across)) * (1 - MathF.Abs(along) / 0.3f));
        return new Vector4(Vector3.Lerp(text.Color("foam"), color, Noise.Step(0.012f, 0.045f, inside)), 1);
    }

    Vector3 BankAt(float down, Vector2 place)
    {
        var earth = Vector3.Lerp(text.Color("bank-top"), text.Color("bank-foot"), Noise.Step(0.1f, 1, down));
        return earth * (0.94f + 0.12f * Noise.Soft(place.X * 14, place.Y * 14, 14));
    }

    /// <summary>Keeps shores from being straight.</summary>
    static float Wobble(Vector2 place) =>
        (Noise.Soft(place.X * 4 + 8, place.Y * 4 + 8, 4) - 0.5f) * 0.10f + (Noise.Soft(place.X * 11, place.Y * 11, 11) - 0.5f) * 0.04f;
}
