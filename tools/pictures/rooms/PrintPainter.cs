/*
 * Turns the description of a flat drawing into the pixels of a Print. Paint records the drawing
 * once, plays it onto a bitmap, and converts the result to linear light. Draw places the copies of
 * each shape and hands them to DrawOne, which paints a path or goes back to Draw for a group, so
 * groups can nest. One random sequence runs through all of this, so the order of drawing decides
 * what each copy gets.
 */
namespace Cloverfold.Pictures;

/// <summary>Draws a print from its flat shapes. They are placed and repeated with the same words as solids.</summary>
sealed class PrintPainter(Kits kits)
{
    const float PixelsPerMetre = 240, MostPixels = 1400;

    /// <summary>
    /// From a colour byte to linear light: 0 stays 0, 128 becomes about 0.22 and 255 becomes 1.
    /// </summary>
    static readonly float[] linear = [.. Enumerable.Range(0, 256).Select(value => MathF.Pow(value / 255f, 2.2f))];

    /// <summary>
    /// The fixed seed gives a new painter the same sequence on each run.
    /// </summary>
    readonly Random random = new(7);

    public Print Paint(PartText text, Palette palette)
    {
        bool isTile = text.Has("tile");
        var size = text.Pairs(isTile ? "tile" : "size") is [var given] ? given : throw text.Problem("needs a tile or a size");
        using var recorder = new SKPictureRecorder();
        var view = text.Find("vista");
        if (view == null)
            Draw(recorder.BeginRecording(new SKRect(-100, -100, 100, 100)), text.Find("shapes") ?? throw text.Problem("has no shapes"), palette);
        else
        {
            using var picture = SKImage.FromBitmap(kits.View(view));
            var flipped = recorder.BeginRecording(new SKRect(-100, -100, 100, 100));
            // An image has its first row on top, while the canvas below has y upwards. This flip
            // cancels that one.
            flipped.Scale(1, -1);
            flipped.DrawImage(picture, SKRect.Create(-size.X / 2, -size.Y / 2, size.X, size.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        // Chance is used up while recording, so the repeats of a tile are identical and fit
        // together at the edges.
        using var drawing = recorder.EndRecording();
        text.ExpectAllRead();

        // A print of 3 by 2 metres gets 720 by 480 pixels. One 10 metres long is held to 140
        // pixels per metre.
        float scale = MathF.Min(PixelsPerMetre, MostPixels / MathF.Max(size.X, size.Y));
        int width = (int)MathF.Ceiling(size.X * scale), height = (int)MathF.Ceiling(size.Y * scale), reach = isTile ? 1 : 0;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(width / 2f, height / 2f);
        // Scales by the rounded pixel counts instead of the scale above, so that the tile fills
        // the bitmap exactly and repeats without a gap.
        canvas.Scale(width / size.X, -height / size.Y);
        // What leaves a tile on one side enters it on the other.
        for (int x = -reach; x <= reach; x++)
            for (int y = -reach; y <= reach; y++)
                canvas.DrawPicture(drawing, x * size.X, y * size.Y);

        var bytes = bitmap.GetPixelSpan();
        var pixels = new System.Numerics.Vector4[width * height];
        // The bytes are premultiplied, so the colour is divided by alpha before the table and
        // multiplied again after it. Red 64 at alpha 128 becomes 127, then about 0.22, then 0.11.
        // Clear pixels stay zero, which also avoids dividing by 0.
        for (int i = 0; i < pixels.Length; i++)
            if (bytes[4 * i + 3] is > 0 and var alpha)
                pixels[i] = new System.Numerics.Vector4(linear[bytes[4 * i] * 255 / alpha], linear[bytes[4 * i + 1] * 255 / alpha], linear[bytes[4 * i + 2] * 255 / alpha], 1) * (alpha / 255f);
        return new Print(pixels, width, height, size);
    }

    void Draw(SKCanvas canvas, DataNode shapes, Palette palette)
    {
        foreach (var entry in shapes.Entries)
        {
            var shape = new PartText(entry.Value);
            var own = palette.With(shape.Find("set"));
            Vector2 at = Pair(shape, "at", 0), step = Pair(shape, "step", 0), scale = Pair(shape, "scale", 1);
            // One number makes a row that moves by the whole step each time, so it may slant. Two
            // make a grid with step.X between columns and step.Y between rows.
            bool isRow = shape.Numbers("n").Length == 1;
            var copies = isRow ? new Vector2(shape.Number("n", 1), 1) : Pair(shape, "n", 1);
            float ring = shape.Number("ring", 1), jitter = shape.Number("jitter", 0), spin = shape.Number("spin", 0), vary = shape.Number("vary", 0), turn = shape.Number("rot", 0);
            // A pair is drawn twice, first mirrored at x = 0 and then as it is.
            for (int side = shape.Has("pair") ? -1 : 1; side <= 1; side += 2)
                for (int copy = 0; copy < copies.X * copies.Y * ring; copy++)
                {
                    // Each cell is drawn ring times before the next. With n 3 and ring 2 the cells
                    // are 0, 0, 1, 1, 2, 2, turned by 0 and 180 degrees in alternation.
                    int index = copy / (int)ring;
                    // Centres the cells on the place: three columns lie at -1, 0 and 1, two at
                    // -0.5 and 0.5.
                    var cell = new Vector2(index % (int)copies.X, index / (int)copies.X) - (copies - Vector2.One) / 2;
                    var place = at + (isRow ? step * cell.X : step * cell) + new Vector2(Chance(jitter), Chance(jitter));
                    var size = scale * (1 + Chance(vary));
                    canvas.Save();
                    // Canvas steps act on the shape in reverse: it is sized, turned about its own
                    // middle, moved to its place, swung around the origin and mirrored last.
                    canvas.Scale(side, 1);
                    canvas.RotateDegrees(copy % ring * 360 / ring);
                    canvas.Translate(place.X, place.Y);
                    canvas.RotateDegrees(turn + Chance(spin));
                    canvas.Scale(size.X, size.Y);
                    DrawOne(canvas, shape, own);
                    canvas.Restore();
                }
            // Stands after the copies because DrawOne reads further keys of the shape.
            shape.ExpectAllRead();
        }
    }

    void DrawOne(SKCanvas canvas, PartText shape, Palette palette)
    {
        var group = shape.Text("use") is { } name ? kits.Print(name, shape).Find("shapes") : shape.Find("group");
        if (group != null)
        {
            Draw(canvas, group, palette);
            return;
        }
        using var path = SKPath.ParseSvgPathData(PathOf(shape)) ?? throw shape.Problem("has a path that cannot be read");
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = shape.Number("w", 0.01f) };
        if (shape.Has("blur"))
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shape.Number("blur", 0));
        // Drawn once per path, so all colours of a gradient and the line get lighter or darker
        // together.
        float tone = 1 + Chance(shape.Number("tone", 0)), alpha = shape.Number("alpha", 1);
        if (shape.Text("fill") is { } fill)
        {
            var colors = Array.ConvertAll(fill.Split(' '), Ink);
            if (colors.Length == 1)
                paint.Color = colors[0];
            else
                paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, path.Bounds.Bottom), new SKPoint(0, path.Bounds.Top), colors, SKShaderTileMode.Clamp);
            canvas.DrawPath(path, paint);
        }
        if (shape.Text("line") is not { } line)
            return;
        (paint.Shader, paint.Style, paint.Color) = (null, SKPaintStyle.Stroke, Ink(line));
        canvas.DrawPath(path, paint);

        SKColor Ink(string word)
        {
            var color = palette.InkOf(word, shape, random);
            return new SKColor(Toned(color.Red), Toned(color.Green), Toned(color.Blue), (byte)(255 * alpha));
        }
        // Held at 255, since a bright colour with a high tone would not fit a byte.
        byte Toned(byte part) => (byte)MathF.Min(255, part * tone);
    }

    static string PathOf(PartText shape)
    {
        if (shape.Has("rect"))
            return Outline.Rectangle(Pair(shape, "rect", 0));
        if (shape.Has("oval"))
            return Outline.Oval(Pair(shape, "oval", 0));
        if (shape.Numbers("star") is [var points, var outer, var inner])
            return Outline.Star((int)points, outer, inner);
        return shape.Text("path") ?? throw shape.Problem("names no shape: rect, oval, star or path");
    }

    /// <summary>
    /// A single number serves for both x and y, and a missing key gives otherwise twice.
    /// </summary>
    static Vector2 Pair(PartText shape, string key, float otherwise) => shape.Numbers(key) is { Length: > 0 } numbers ? new Vector2(numbers[0], numbers[^1]) : new Vector2(otherwise);

    /// <summary>
    /// Evenly spread from -reach to reach. It takes a random number even for reach 0, so giving one
    /// shape a jitter does not change the chances of the others.
    /// </summary>
    float Chance(float reach) => reach * (2 * random.NextSingle() - 1);
}
