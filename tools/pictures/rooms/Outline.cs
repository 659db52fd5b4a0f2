/*
 * Writes simple shapes as path text and turns path text back into points. Strokes flattens curves
 * into short straight pieces, and IsClosed tells whether a stroke it returned comes back to its
 * start. Fill cuts a single ring of corners into triangles and gives indices into the array it was
 * handed, so the caller keeps the points. Nothing is stored between calls.
 */
using static System.FormattableString;

namespace Cloverfold.Pictures;

/// <summary>Flat outlines, written as the paths of SVG with y upwards.</summary>
static class Outline
{
    public static string Rectangle(Vector2 size) => Invariant($"M{-size.X / 2} {-size.Y / 2}h{size.X}v{size.Y}h{-size.X}Z");

    /// <summary>
    /// Two half arcs, because an SVG arc that ends where it starts draws nothing.
    /// </summary>
    public static string Oval(Vector2 radius) => Invariant($"M{radius.X} 0A{radius.X} {radius.Y} 0 0 1 {-radius.X} 0A{radius.X} {radius.Y} 0 0 1 {radius.X} 0Z");

    /// <summary>
    /// Corners alternate between outer and inner, and the first, at angle 0, points straight up.
    /// Five points give ten corners, 36 degrees apart.
    /// </summary>
    public static string Star(int points, float outer, float inner) => "M" + string.Join(' ', Enumerable.Range(0, 2 * points).Select(i =>
    {
        var (sin, cos) = MathF.SinCos(i * MathF.PI / points);
        float radius = i % 2 == 0 ? outer : inner;
        return Invariant($"{sin * radius:0.#####} {cos * radius:0.#####}");
    })) + "Z";

    /// <summary>The points along each stroke of a path. A closed stroke ends with its first point.</summary>
    public static List<List<Vector2>> Strokes(string text, PartText part)
    {
        using var path = SKPath.ParseSvgPathData(text) ?? throw part.Problem("has a path that cannot be read");
        // Open strokes stay open here. For a closed one the walk gives the line back to the start
        // before the Close verb.
        using var walk = path.CreateIterator(false);
        var strokes = new List<List<Vector2>>();
        var given = new SKPoint[4];
        for (SKPathVerb verb; (verb = walk.Next(given)) != SKPathVerb.Done;)
        {
            Vector2 a = new(given[0].X, given[0].Y), b = new(given[1].X, given[1].Y), c = new(given[2].X, given[2].Y), d = new(given[3].X, given[3].Y);
            if (verb == SKPathVerb.Move)
                strokes.Add([a]);
            else if (verb == SKPathVerb.Line)
                Add(b);
            else if (verb != SKPathVerb.Close)
                for (int i = 1, steps = Math.Clamp((int)(22 * MathF.Sqrt(Vector2.Distance(a, b) + Vector2.Distance(b, c))), 4, 20); i <= steps; i++)
                {
                    // Counting starts at 1 because point a already ends the stroke. With weight 1
                    // the divisor below is 1, which leaves a plain quadratic curve.
                    float t = (float)i / steps, s = 1 - t, pull = 2 * s * t * (verb == SKPathVerb.Conic ? walk.ConicWeight() : 1);
                    Add(verb == SKPathVerb.Cubic ? a * s * s * s + b * 3 * s * s * t + c * 3 * s * t * t + d * t * t * t : (a * s * s + b * pull + c * t * t) / (s * s + pull + t * t));
                }
        }
        return strokes;

        void Add(Vector2 point)
        {
            if (Vector2.Distance(point, strokes[^1][^1]) > 0.0005f)
                strokes[^1].Add(point);
        }
    }

    /// <summary>
    /// The tolerance is wider than the gap below which Add drops a point, so a stroke whose last
    /// point was dropped still counts as closed.
    /// </summary>
    public static bool IsClosed(List<Vector2> stroke) => Vector2.Distance(stroke[0], stroke[^1]) < 0.001f;

    /// <summary>Fills a polygon, which may have bays, with triangles by cutting off one corner after another. Returns their corners' indices.</summary>
    public static List<int> Fill(Vector2[] polygon)
    {
        var left = Enumerable.Range(0, polygon.Length).ToList();
        // The sign of the area makes IsLeft work for either direction of the corners.
        float winding = MathF.Sign(left.Sum(i => Cross(default, polygon[i], polygon[(i + 1) % polygon.Length])));
        var triangles = new List<int>();
        for (int at = 0, misses = 0; left.Count > 2; at = (at + 1) % left.Count)
        {
            int a = left[(at + left.Count - 1) % left.Count], b = left[at], c = left[(at + 1) % left.Count];
            // A corner can go if it bulges outwards and no remaining point lies strictly inside
            // its triangle.
            bool isFree = IsLeft(a, b, c) && !left.Exists(other => IsLeft(a, b, other) && IsLeft(b, c, other) && IsLeft(c, a, other));
            // A polygon that crosses itself has no free corner in the end.
            if (!isFree && misses++ < left.Count)
                continue;
            // Reached for a free corner, or after a full round without one, so the loop ends with
            // two fewer triangles than corners.
            triangles.AddRange([a, b, c]);
            left.RemoveAt(at);
            misses = 0;
        }
        return triangles;

        bool IsLeft(int a, int b, int point) => Cross(polygon[a], polygon[b], polygon[point]) * winding > 1e-9f;
        static float Cross(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
    }
}
