/*
 * Turns a mesh into a picture in two passes and, on request, draws its shadow. The constructor
 * projects the triangles and fills a depth map four times as fine as the picture each way, which
 * keeps the index of the triangle seen at each point. Paint colours and lights those points, then
 * averages them into pixels and adds outlines where neighbouring points differ. PaintShadow uses
 * only what the constructor set up, so it doesn't depend on Paint.
 */
using System.Runtime.InteropServices;

namespace Cloverfold.Pictures;

/// <summary>Draws a mesh as the map's camera sees it: soft light, patterns, and thin lines in the colours' own hues.</summary>
sealed class ModelPainter
{
    // Each pixel is the average of 4 × 4 points.
    const int Fineness = 4;

    /// <summary>
    /// The order is fixed: the depth map names a triangle by its index here, and its projected
    /// corners start at three times that index.
    /// </summary>
    readonly Triangle[] triangles;
    readonly Surface[] surfaces;
    readonly Lamps lamps;
    readonly Frame frame;
    readonly float cell, tall;
    readonly Vector2 earth;
    readonly Vector3[] corners;
    readonly DepthMap depths;
    readonly Vector3[] colors, normals;

    /// <summary>Draws at so many pixels a cell. Frames of a figure share the volume in which their light is measured.</summary>
    public ModelPainter(Mesh mesh, float cell, Volume? figure = null)
    {
        (triangles, surfaces, this.cell, earth) = ([.. mesh.Triangles], [.. mesh.Surfaces], cell, mesh.Earth);
        var volume = figure ?? Volume.Around(triangles);
        (lamps, frame, tall) = (new Lamps(triangles, volume, figure != null), new Frame(triangles, cell, hasShadow: false), MathF.Max(0.6f, volume.Height * 0.8f));
        depths = new DepthMap(frame.Size.X * Fineness, frame.Size.Y * Fineness, hasTriangles: true);
        corners = new Vector3[triangles.Length * 3];
        for (int i = 0; i < triangles.Length; i++)
            (corners[3 * i], corners[3 * i + 1], corners[3 * i + 2]) = (Project(triangles[i].A), Project(triangles[i].B), Project(triangles[i].C));
        depths.Draw(corners);
        (colors, normals) = (new Vector3[depths.Depth.Length], new Vector3[depths.Depth.Length]);
    }

    public Drawn Paint()
    {
        // Each row writes only its own entries, so no lock is needed. All rows must be done before
        // PaintPicture, since LineAt compares normals up to four rows away.
        Parallel.For(0, depths.Height, ColorRow);
        return new Drawn(PaintPicture(), frame.Pivot);
    }

    /// <summary>Half as fine as the picture: it is blurred anyway.</summary>
    public Drawn PaintShadow()
    {
        // The picture has to hold the corners of the earth too.
        Vector3 left = new(-earth.X * 0.55f, 0, earth.Y * 0.55f), far = new(earth.X * 0.55f, 0, earth.Y * 0.55f);
        // The two added triangles only widen the frame; the lamps were built without them. An
        // earth of 2 × 2 puts its corners at ±1.1.
        var shadow = new Frame([.. triangles, new() { A = left, B = far, C = -left }, new() { A = -far }], cell / 2, hasShadow: true);
        return new Drawn(new ShadowPainter(lamps, shadow, cell / 2, earth).Paint(), shadow.Pivot);
    }

    Vector3 Project(Vector3 point)
    {
        var place = (frame.FromPivot(point) + new Vector2(frame.Pivot.X, frame.Pivot.Y)) * Fineness;
        return new Vector3(place, Vector3.Dot(point, Light.View));
    }

    void ColorRow(int y)
    {
        // Points are sampled at their centres. The last argument numbers a point within its pixel
        // from 0 to 15: x = 6, y = 5 gives 2 + 1 × 4 = 6.
        for (int x = 0, at = y * depths.Width; x < depths.Width; x++, at++)
            if (depths.Triangle![at] is >= 0 and var index)
                ColorPoint(at, index, new Vector2(x + 0.5f, y + 0.5f), x % Fineness + y % Fineness * Fineness);
    }

    void ColorPoint(int at, int index, Vector2 place, int group)
    {
        ref readonly var triangle = ref triangles[index];
        var surface = surfaces[triangle.Surface];
        var (a, b, c) = SharesAt(corners, index, place);
        Vector3 point = triangle.A * a + triangle.B * b + triangle.C * c, normal = Vector3.Normalize(triangle.NormalA * a + triangle.NormalB * b + triangle.NormalC * c);
        var face = Vector3.Normalize(Vector3.Cross(triangle.B - triangle.A, triangle.C - triangle.A));
        // A triangle seen from behind is lit as if that were its front. The next test needs the
        // face already turned: there, a smoothed normal that leans behind its triangle gives way
        // to the flat one.
        if (Vector3.Dot(face, Light.View) < 0)
            (face, normal) = (-face, -normal);
        if (Vector3.Dot(normal, face) < 0)
            normal = face;

        var color = ColorOf(triangle, surface, (a, b, c), point, ref normal);
        // As if painted: richer at the foot.
        color *= Vector3.Lerp(new Vector3(0.93f, 0.90f, 0.93f), new Vector3(1.05f, 1.05f, 1.02f), MathF.Min(1, point.Y / tall));
        normals[at] = normal;
        // Light is measured a little off the surface. A large distance, as for leaves, goes along
        // the smoothed normal, a small one straight off the triangle.
        var (sun, sky) = lamps.At(point + (surface.LightDistance > 0.02f ? normal : face) * surface.LightDistance, normal, group);
        colors[at] = Light.Reflect(surface, color, normal, point.Y, sun, sky);
    }

    /// <summary>The colour of a surface at a point, with its pattern. The pattern's relief tilts the normal.</summary>
    public static Vector3 ColorOf(in Triangle triangle, Surface surface, (float A, float B, float C) shares, Vector3 point, ref Vector3 normal)
    {
        var color = surface.Color * triangle.Tint;
        if (surface.Pattern.Length == 0)
            color *= 0.97f + 0.06f * Noise.Soft(point.Z * 3 + point.Y * 2, point.X * 3 - point.Y * 3);
        else
        {
            var inPattern = triangle.PatternA * shares.A + triangle.PatternB * shares.B + triangle.PatternC * shares.C;
            var pattern = Pattern.At(surface.Pattern, inPattern, triangle.Seed, surface.PatternScale);
            color = Vector3.Lerp(surface.Color, surface.SecondColor, pattern.Mix) * triangle.Tint * pattern.Value;
            // Where Along is zero, Tilt would normalize it to NaN. Flat patterns have no relief,
            // so two more samples would be wasted.
            if (triangle.Along != default && !Pattern.IsFlat(surface.Pattern))
                normal = Tilt(normal, triangle, surface, inPattern, pattern.Relief);
        }
        // The coat follows this normal, with only 30% of the one from the facets. It comes last,
        // so that it lies over pattern and facets alike.
        var smooth = normal;
        if (surface.Slabs != default)
            (color, normal) = Facets.Break(color, normal, point, surface.Slabs);
        if (surface.Coat is { } coat)
            color = coat.Over(color, point, Vector3.Lerp(smooth, normal, 0.3f));
        return color;
    }

    /// <summary>Returns the barycentric weights of a triangle's corners at a point of the picture.</summary>
    public static (float A, float B, float C) SharesAt(Vector3[] corners, int triangle, Vector2 place)
    {
        Vector3 a = corners[3 * triangle], b = corners[3 * triangle + 1] - a, c = corners[3 * triangle + 2] - a;
        float area = b.X * c.Y - c.X * b.Y, x = place.X - a.X, y = place.Y - a.Y;
        // Clamping keeps the shares within 0 to 1 and their sum at 1, even for a place just
        // outside. With corners (0, 0), (4, 0), (0, 4) and the place (1, 2), B is 4/16 and C 8/16,
        // which leaves 0.25 for A.
        float shareB = Math.Clamp((x * c.Y - y * c.X) / area, 0, 1), shareC = Math.Clamp((y * b.X - x * b.Y) / area, 0, 1 - shareB);
        return (1 - shareB - shareC, shareB, shareC);
    }

    /// <summary>Tilts the normal by the relief of the pattern, as a bump map does.</summary>
    static Vector3 Tilt(Vector3 normal, in Triangle triangle, Surface surface, Vector2 at, float relief)
    {
        const float Step = 0.004f;
        // The slope is the change of relief over a small step. A rise of 0.001 over 0.004 gives
        // 0.25, and the normal leans away from the rise by that much.
        float along = (Pattern.At(surface.Pattern, at + new Vector2(Step, 0), triangle.Seed, surface.PatternScale).Relief - relief) / Step;
        float across = (Pattern.At(surface.Pattern, at + new Vector2(0, Step), triangle.Seed, surface.PatternScale).Relief - relief) / Step;
        return Vector3.Normalize(normal - Vector3.Normalize(triangle.Along) * along - Vector3.Normalize(triangle.Across) * across);
    }

    SKBitmap PaintPicture()
    {
        var (width, height) = (frame.Size.X, frame.Size.Y);
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                var sum = Vector3.Zero;
                int count = 0;
                for (int i = 0; i < Fineness * Fineness; i++)
                {
                    int pointX = x * Fineness + i % Fineness, pointY = y * Fineness + i / Fineness, at = pointY * depths.Width + pointX;
                    if (depths.Triangle![at] < 0)
                        continue;
                    sum += Light.ToScreen(colors[at], LineAt(pointX, pointY, at));
                    count++;
                }
                if (count == 0)
                    continue;
                // The colour is the average of the hit points alone, and alpha carries the
                // coverage, as the unpremultiplied bitmap expects: 4 hits of 16 give an alpha of
                // 63. The added half makes the cast round.
                sum = sum / count * 255 + new Vector3(0.5f);
                int pixel = (y * width + x) * 4;
                (pixels[pixel], pixels[pixel + 1], pixels[pixel + 2]) = ((byte)sum.X, (byte)sum.Y, (byte)sum.Z);
                pixels[pixel + 3] = (byte)(255 * count / (Fineness * Fineness));
            }
        });
        return ToBitmap(pixels, width, height);
    }

    /// <summary>
    /// Returns the strength of the outline at a pixel. Outlines run around the model, at jumps in depth and where parts meet. The value is negative
    /// for the light rim inside them.
    /// </summary>
    float LineAt(int x, int y, int at)
    {
        ref readonly var triangle = ref triangles[depths.Triangle![at]];
        float strength = surfaces[triangle.Surface].Line, line = 0;
        foreach (var (offsetX, offsetY) in around)
        {
            int otherX = x + offsetX, otherY = y + offsetY;
            if ((uint)otherX >= (uint)depths.Width || (uint)otherY >= (uint)depths.Height)
                continue;
            int other = otherY * depths.Width + otherX;
            if (depths.Triangle[other] < 0)
            {
                line = MathF.Max(line, strength == 0 ? 0.12f : 0.62f * MathF.Max(0.45f, strength));
                continue;
            }
            // Greater depth is nearer to the viewer, and only the nearer point draws this line.
            // Being 0.1 in front gives 0.2 + 0.12 = 0.32 of the strength; from 0.25 on it stays at
            // 0.5.
            float inFront = depths.Depth[at] - depths.Depth[other];
            if (inFront > 0.07f)
                line = MathF.Max(line, strength * MathF.Min(0.5f, 0.2f + inFront * 1.2f));
            else if (triangles[depths.Triangle[other]].Part != triangle.Part && inFront > -0.02f && Vector3.Dot(normals[at], normals[other]) < 0.75f)
                line = MathF.Max(line, strength * 0.22f);
        }
        // The rim appears where no line runs and the point two pixels left and one up is
        // background or clearly farther away, thus along edges that face the upper left.
        int litX = x - Fineness * 2, litY = y - Fineness;
        if (line > 0 || strength <= 0.5f || litX < 0 || litY < 0)
            return line;
        int lit = litY * depths.Width + litX;
        return depths.Triangle[lit] < 0 || depths.Depth[at] - depths.Depth[lit] > 0.09f ? -0.16f : 0;
    }

    /// <summary>
    /// Offsets in fine points, about one pixel of the finished picture away. They are written for a
    /// Fineness of 4 and have to change with it.
    /// </summary>
    static readonly (int X, int Y)[] around = [(4, 0), (3, 3), (0, 4), (-3, 3), (-4, 0), (-3, -3), (0, -4), (3, -3)];

    /// <summary>
    /// The array holds RGBA rows without gaps, exactly width × height × 4 bytes, because it is
    /// copied whole into the bitmap's memory.
    /// </summary>
    public static SKBitmap ToBitmap(byte[] pixels, int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        Marshal.Copy(pixels, 0, bitmap.GetPixels(), pixels.Length);
        return bitmap;
    }
}
