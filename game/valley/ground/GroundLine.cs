namespace Vantor.Game;

/// <summary>
/// Points on the ground, written as `x z width, x z, x z width`. A point without a width has that of the point before it. A single point is a
/// round spot.
/// </summary>
public sealed class GroundLine : IMadeFromText
{
    /// <summary>X and Y are the place on the ground, Z is the width.</summary>
    [Stored] Vector3[] points = [];

    public ReadOnlySpan<Vector3> Points => points;
    public bool IsEmpty => points.Length == 0;

    /// <summary>The distance from the middle of the stretch between two points, less half its width there: negative inside it.</summary>
    public static float Outside(Vector2 place, Vector3 from, Vector3 to)
    {
        // Not with vectors: the valley's ground asks this a million times before it is first shown.
        float wayX = to.X - from.X, wayY = to.Y - from.Y, x = place.X - from.X, y = place.Y - from.Y;
        var share = Math.Clamp((x * wayX + y * wayY) / MathF.Max(wayX * wayX + wayY * wayY, 1e-6f), 0, 1);
        (x, y) = (x - wayX * share, y - wayY * share);
        return MathF.Sqrt(x * x + y * y) - float.Lerp(from.Z, to.Z, share) / 2;
    }

    /// <summary>How far a place lies outside the line; negative inside it.</summary>
    public float Outside(Vector2 place)
    {
        var least = float.MaxValue;
        for (var i = 0; i < points.Length; i++)
            least = MathF.Min(least, Outside(place, points[Math.Max(i - 1, 0)], points[i]));
        return least;
    }

    /// <summary>The same line in steps of about a cell, with its corners rounded over so many cells.</summary>
    public List<Vector3> Rounded(float radius)
    {
        List<Vector3> steps = [points[0]];
        for (var i = 1; i < points.Length; i++)
        {
            var isLast = i == points.Length - 1;
            Vector3 corner = points[i], before = isLast ? corner : Towards(corner, points[i - 1]);
            var start = steps[^1];
            for (int step = 1, count = (int)Vector3.Distance(start, before) + 1; step <= count; step++)
                steps.Add(Vector3.Lerp(start, before, (float)step / count));
            if (isLast)
                break;
            var after = Towards(corner, points[i + 1]);
            for (int step = 1, count = (int)Vector3.Distance(before, after) + 4; step <= count; step++)
            {
                var share = (float)step / count;
                steps.Add(Vector3.Lerp(Vector3.Lerp(before, corner, share), Vector3.Lerp(corner, after, share), share));
            }
        }
        return steps;

        Vector3 Towards(Vector3 from, Vector3 to) => Vector3.Lerp(from, to, MathF.Min(0.5f, radius / Vector3.Distance(from, to)));
    }

    void IMadeFromText.MakeFromText(string text)
    {
        var width = 1f;
        points = Array.ConvertAll(text.Split(','), point =>
        {
            var numbers = Array.ConvertAll(point.Split(' ', StringSplitOptions.RemoveEmptyEntries), static word => float.Parse(word, CultureInfo.InvariantCulture));
            if (numbers.Length is not (2 or 3))
                throw new FormatException($"'{point.Trim()}' is no point: write x, z and perhaps a width");
            if (numbers.Length == 3)
                width = numbers[2];
            return new Vector3(numbers[0], numbers[1], width);
        });
    }
}
