/*
 * Covers a roof slope with overlapping pieces above a dark ground sheet, row by row from ridge to
 * eave. Add lays the sheet, derives rows and columns from the size of a piece, and calls AddPiece
 * for the places that result. Sheet and pieces bend alike because both take their points from At,
 * while UpAt gives the direction in which a piece rises off the slope.
 */
namespace Cloverfold.Pictures;

/// <summary>A slope of a roof with its cover: some hundred real, overlapping tiles, shingles, boards or bundles of straw.</summary>
sealed class RoofCover(Mesh mesh, Matrix4x4 place, int surface, string kind, float size)
{
    /// <summary>Width, length and thickness of a piece, how far it reaches over the next, and how its brightness varies.</summary>
    readonly (float Width, float Length, float Thickness, float Lap, float Tone) piece = kind switch
    {
        "thatch" => (0.1f * size, 0.36f * size, 0.07f * MathF.Sqrt(size), 2, 0.11f),
        "boards" => (0.2f * size, 99, 0.035f * MathF.Sqrt(size), 1, 0.1f),
        "shingles" => (0.17f * size, 0.2f * size, 0.034f * MathF.Sqrt(size), 1.3f, 0.13f),
        "slates" => (0.22f * size, 0.22f * size, 0.03f * MathF.Sqrt(size), 1.3f, 0.1f),
        _ => (0.2f * size, 0.2f * size, 0.045f * MathF.Sqrt(size), 1.4f, 0.09f),
    };

    /// <summary>Outline of a piece: -1 to 1 across, 0 above to 1 at its lower end.</summary>
    readonly Vector2[] outline = kind switch
    {
        "thatch" => [new(-1.3f, 0), new(1.3f, 0), new(1.25f, 0.8f), new(0.7f, 0.97f), new(0, 1), new(-0.7f, 0.97f), new(-1.25f, 0.8f)],
        "boards" or "slates" => [new(-1, 0), new(1, 0), new(1, 1), new(-1, 1)],
        "shingles" => [new(-1, 0), new(1, 0), new(1, 0.93f), new(0.8f, 1), new(-0.8f, 1), new(-1, 0.93f)],
        _ => [new(-1, 0), new(1, 0), new(1, 0.6f), new(0.86f, 0.8f), new(0.5f, 0.95f), new(0, 1), new(-0.5f, 0.95f), new(-0.86f, 0.8f), new(-1, 0.6f)],
    };

    /// <summary>Covers the slope between two ends of the ridge and two of the eave. Flare bends it inward, sag lets the ridge hang.</summary>
    public void Add(Vector3 ridgeStart, Vector3 ridgeEnd, Vector3 eaveStart, Vector3 eaveEnd, float flare, float sag)
    {
        AddGround();
        // Boards are 99 long, so on a slope of common size the division rounds to zero and Max
        // leaves one row from ridge to eave.
        int rows = Math.Max(1, (int)MathF.Round((At(0.5f, 1) - At(0.5f, 0)).Length() / piece.Length));
        for (int row = 0; row < rows; row++)
        {
            float top = (float)row / rows, middle = top + 0.6f / rows;
            int columns = Math.Max(1, (int)MathF.Round((At(1, middle) - At(0, middle)).Length() / piece.Width));
            bool isShifted = row % 2 == 1 && columns > 1 && kind != "boards";
            // A shifted row has one piece more, and its two end pieces are cut to half width: with
            // 4 columns they span 0 to 0.125 and 0.875 to 1.
            for (int i = 0; i < columns + (isShifted ? 1 : 0); i++)
                AddPiece(MathF.Max(0, (i - (isShifted ? 0.5f : 0)) / columns), MathF.Min(1, (i + (isShifted ? 0.5f : 1)) / columns), top, rows);
        }

        Vector3 At(float across, float down)
        {
            var point = Vector3.Lerp(Vector3.Lerp(ridgeStart, ridgeEnd, across), Vector3.Lerp(eaveStart, eaveEnd, across), down);
            // Flare lowers the slope most at half its length; sag is full at the middle of the
            // ridge and 0.3 of that at the eave.
            point.Y -= flare * MathF.Sin(down * MathF.PI) * (ridgeStart.Y - eaveStart.Y) + sag * 4 * across * (1 - across) * (1 - down * 0.7f);
            return point;
        }

        Vector3 UpAt(float across, float down)
        {
            (across, down) = (Math.Clamp(across, 0.02f, 0.98f), Math.Clamp(down, 0.02f, 0.98f));
            // Crosses two short steps on the surface. The clamp keeps them off the rim, where a
            // ridge of no length would leave no direction across.
            var up = Vector3.Normalize(Vector3.Cross(At(across + 0.01f, down) - At(across - 0.01f, down), At(across, down + 0.01f) - At(across, down - 0.01f)));
            return up.Y < 0 ? -up : up;
        }

        // Dark, to be seen between the pieces.
        void AddGround()
        {
            const int Steps = 8;
            var ground = new List<Vector3>();
            for (int i = 0; i < Steps; i++)
                for (int j = 0; j < Steps; j++)
                {
                    Vector3 a = Corner(i, j), b = Corner(i + 1, j), c = Corner(i + 1, j + 1), d = Corner(i, j + 1);
                    ground.AddRange([a, b, c, a, c, d]);
                }
            mesh.Add(ground, place, surface, 60, 0.55f);

            Vector3 Corner(int i, int j) => At((float)i / Steps, (float)j / Steps);
        }

        void AddPiece(float left, float right, float top, int rows)
        {
            if (mesh.Age > 0 && mesh.Random.NextSingle() < mesh.Age * 0.12f)
                return;
            // With 10 rows and a lap of 1.4 a piece is 0.14 of the slope long, so it covers 0.04
            // of the next row, or hangs over the eave in the last.
            float center = (left + right) / 2, half = (right - left) / 2 * 0.97f, length = piece.Lap / rows;
            float drop = kind switch { "shingles" => mesh.Between(-0.06f, 0.08f), "thatch" => mesh.Between(-0.13f, 0.13f), _ => mesh.Between(-0.02f, 0.02f) };
            float lift = mesh.Between(0, 0.25f) * piece.Thickness;
            mesh.Add(Shapes.Rings([Ring(1, 0), Ring(1, piece.Thickness * 0.6f), Ring(0.86f, piece.Thickness)], hasBottom: false),
                place, surface, 75, 1 + mesh.Between(-piece.Tone, piece.Tone));

            Vector3[] Ring(float scale, float height) => Array.ConvertAll(outline, point =>
            {
                float down = 0.5f + (point.Y - 0.5f) * scale;
                // Drop grows with down, so the upper edge stays and the lower end varies. With
                // several rows the lower end is also raised by 1.1 thicknesses, to lie on the next
                // row and not in it.
                return At(center + point.X * scale * half, top + length * (down + drop * down))
                    + UpAt(center, top + 0.5f / rows) * (height + (rows > 1 ? down * piece.Thickness * 1.1f : 0) + lift);
            });
        }
    }
}
