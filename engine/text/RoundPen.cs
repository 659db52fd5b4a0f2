using System.Collections.Concurrent;
using SkiaSharp;

namespace Vantor.Engine;

/// <summary>
/// Makes round, full letters from a hairline face by tracing it with a round pen. The letters keep their height, and all strokes get
/// round ends. Lengths are parts of the font size.
/// </summary>
sealed class RoundPen(SKTypeface typeface, float width)
{
    // Glyphs are traced once at this size, and scaled from there.
    const float TraceSize = 256;

    // Horizontal strokes are thinner than vertical ones, which keeps the small spaces in "e" and "в" open.
    const float Flatness = 0.8f;
    const float CapHeight = 0.727f, AccentHeight = 0.58f, DotSize = 0.12f;

    readonly ConcurrentDictionary<ushort, SKPath?> traced = [];

    /// <summary>The hairline is drawn narrower, so that a traced text is about as long as one in an ordinary face.</summary>
    float ScaleX => 1 - width * 0.5f;

    float Spacing => width * 0.56f;

    public float Advance(float advance) => advance == 0 ? 0 : advance * ScaleX + Spacing;

    public SKPath? Outline(ushort glyph, float size, float skew)
    {
        if (Prepare(glyph) is not { } outline)
            return null;
        float scale = size / TraceSize;
        var path = new SKPath(outline);
        path.Transform(new SKMatrix(scale, skew * scale, 0, 0, scale, 0, 0, 0, 1));
        return path;
    }

    /// <summary>Traces a glyph if that has not been done. Any thread may call this.</summary>
    public SKPath? Prepare(ushort glyph) => traced.TryGetValue(glyph, out SKPath? outline) ? outline : traced.GetOrAdd(glyph, Trace(glyph));

    SKPath? Trace(ushort glyph)
    {
        using var font = new SKFont(typeface, TraceSize) { Hinting = SKFontHinting.None };
        using SKPath? hairline = font.GetGlyphPath(glyph);
        if (hairline == null || hairline.IsEmpty)
            return null;
        // A circle on the stretched glyph becomes a flat pen once the glyph is squeezed back.
        float scaleY = (1 - width * Flatness / CapHeight) / Flatness;
        var stretch = new SKMatrix(ScaleX, 0, Spacing / 2 * TraceSize, 0, scaleY, -width / 2 * TraceSize, 0, 0, 1);
        float middle = stretch.MapRect(hairline.TightBounds).MidX;
        var outline = new SKPath();
        using var contours = new SKPathMeasure(hairline);
        do
        {
            using SKPath? contour = contours.GetSegment(0, contours.Length, true);
            if (contour == null)
                continue;
            bool isAccent = contour.TightBounds is { Bottom: < -AccentHeight * TraceSize, Height: < 0.2f * TraceSize };
            contour.Transform(stretch);
            using SKPath stroke = Stroke(contour, isAccent, middle);
            if (outline.Op(stroke, SKPathOp.Union) is not { } joined)
                continue;
            outline.Dispose();
            outline = joined;
        }
        while (contours.NextContour());
        outline.Transform(SKMatrix.CreateScale(1, Flatness));
        // The library notes the bounds in the path when they are first read, which only one thread may do.
        _ = outline.Bounds;
        return outline;
    }

    /// <summary>Accents move up and apart and take a finer pen, so that they do not merge with their letter.</summary>
    SKPath Stroke(SKPath contour, bool isAccent, float middle)
    {
        float size = width * TraceSize;
        if (isAccent)
        {
            float side = contour.TightBounds.MidX - middle;
            contour.Transform(SKMatrix.CreateTranslation(MathF.Abs(side) > size / 3 ? MathF.Sign(side) * size * 0.15f : 0, -size * 0.3f));
        }
        SKRect bounds = contour.TightBounds;
        if (bounds.Width < DotSize * TraceSize && bounds.Height < DotSize * TraceSize)
        {
            // Tracing a dot that is smaller than the pen would leave a hole in it.
            float radius = size * 0.5f + bounds.Width * 0.35f;
            using var dot = new SKPathBuilder();
            dot.AddOval(new SKRect(bounds.MidX - radius, bounds.MidY - radius / Flatness, bounds.MidX + radius, bounds.MidY + radius / Flatness));
            return dot.Detach();
        }
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.Stroke, StrokeWidth = isAccent ? size * 0.65f : size, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
        };
        return pen.GetFillPath(contour);
    }
}
