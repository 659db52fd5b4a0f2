/*
 * Composes the finished pictures of one layer from solids that are painted a single time in the
 * constructor. Paint stacks sunshine, shadow, solids and halos on a canvas as large as the room's
 * picture and cuts the result to what is visible. PaintIcon scales the same solids into a small
 * square, without shadows or shines. Both place the solids by the painter's Area, since that image
 * covers only part of the room. The object owns the image of the solids, so neither method may be
 * called after Dispose.
 */
namespace Cloverfold.Pictures;

/// <summary>One look of a layer: its solids over their shadows and sunshine, under the halos of their lamps.</summary>
sealed class LayerPicture : IDisposable
{
    /// <summary>
    /// One pixel of the shadow picture stands for 5 × 5 pixels of the room, which spares most of
    /// the measuring; blurring and smooth scaling hide the steps.
    /// </summary>
    const int ShadowStep = 5, IconSize = 160;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly Mesh mesh;
    readonly RoomCamera camera;
    readonly LayerPainter painter;
    readonly SKImage solids;

    public LayerPicture(Mesh mesh, RoomCamera camera)
    {
        (this.mesh, this.camera, painter) = (mesh, camera, new LayerPainter(mesh, camera));
        using var painted = painter.Paint();
        solids = SKImage.FromBitmap(painted);
    }

    /// <summary>The picture is cut to what it shows, and its pivot is the middle of the room.</summary>
    /// <param name="shadow">The strength of the shadow on the floor and walls, from 0 to 1.</param>
    public Drawn Paint(float shadow)
    {
        using var whole = NewBitmap(camera.Size.X, camera.Size.Y);
        using var canvas = new SKCanvas(whole);
        // The order of drawing matters: sunshine lies on the bare room, so shadow and solids cover
        // it, while halos glow over everything.
        foreach (var shine in mesh.Shines.Where(shine => shine.Points.Length > 1))
            DrawSunshine(canvas, shine);
        if (shadow > 0)
            DrawShadow(canvas, shadow);
        canvas.DrawImage(solids, painter.Area.Left, painter.Area.Top, SKSamplingOptions.Default);
        foreach (var shine in mesh.Shines.Where(shine => shine.Points.Length == 1))
            DrawHalo(canvas, shine);
        var shown = Visible(whole);
        using var cut = new SKBitmap();
        whole.ExtractSubset(cut, shown);
        // The subset shares its pixels with the whole bitmap, which is disposed on return, so it
        // is copied. The pivot is counted from the cut's corner: with a room 1000 wide and a cut
        // starting at 300 it is 200, and it may lie outside the cut.
        return new Drawn(cut.Copy(), new Int2(camera.Size.X / 2 - shown.Left, camera.Size.Y / 2 - shown.Top));
    }

    /// <summary>Shows the whole thing, or a square of the room's picture as a sample with round corners.</summary>
    public Drawn PaintIcon(SKRect? sample)
    {
        var icon = NewBitmap(IconSize, IconSize);
        using var canvas = new SKCanvas(icon);
        if (sample != null)
            canvas.ClipRoundRect(new SKRoundRect(new SKRect(6, 6, IconSize - 6, IconSize - 6), 22), antialias: true);
        using var pixels = SKBitmap.FromImage(solids);
        SKRect own = Visible(pixels);
        // Visible counts from the corner of the solids' image. A sample is given in the room's
        // picture, so the bounds are moved there as well.
        own.Offset(painter.Area.Left, painter.Area.Top);
        var shown = sample ?? own;
        canvas.Translate(IconSize / 2f, IconSize / 2f);
        // The longer side fills 154 of the 160 pixels, which leaves 3 free on either side.
        canvas.Scale((IconSize - 6) / MathF.Max(shown.Width, shown.Height));
        canvas.DrawImage(solids, painter.Area.Left - shown.MidX, painter.Area.Top - shown.MidY, smooth);
        return new Drawn(icon, new Int2(IconSize / 2, IconSize / 2));
    }

    public void Dispose() => solids.Dispose();

    public static SKBitmap NewBitmap(int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    static SKRectI Visible(SKBitmap bitmap)
    {
        var part = new Picture(bitmap.Width, bitmap.Height, bitmap.GetPixelSpan().ToArray()).FindVisible();
        return SKRectI.Create(part.X, part.Y, part.Width, part.Height);
    }

    void DrawShadow(SKCanvas canvas, float strength)
    {
        // Shadows may fall outside the solids, so the area is widened by 1.2 units at the camera's
        // scale. It may also pass the picture's border by three steps, which keeps the blur from
        // fading there.
        int reach = (int)(camera.Scale * 1.2f);
        var area = SKRectI.Intersect(SKRectI.Inflate(painter.Area, reach, reach), new SKRectI(-ShadowStep * 3, -ShadowStep * 3, camera.Size.X + ShadowStep * 3, camera.Size.Y + ShadowStep * 3));
        // These round down, and the drawing below uses the same counts, so a shadow pixel always
        // covers exactly 5 × 5.
        int width = area.Width / ShadowStep, height = area.Height / ShadowStep;
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (int x = 0, at = y * width * 4; x < width; x++, at += 4)
            {
                // The half aims at the middle of the block: the first one is measured 2.5 pixels
                // from the area's left. The room is taken as bare, so shadow lands on floor and
                // walls and not on furniture.
                var (point, normal) = camera.BareRoomAt(area.Left + (x + 0.5f) * ShadowStep, area.Top + (y + 0.5f) * ShadowStep);
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (66, 30, 40, (byte)(255 * strength * painter.Lighting.ShadowAt(point, normal)));
            }
        });
        using var bitmap = ModelPainter.ToBitmap(pixels, width, height);
        using var coarse = SKImage.FromBitmap(bitmap);
        using var blurred = NewBitmap(width, height);
        using (var small = new SKCanvas(blurred))
        using (var paint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(0.9f, 0.7f) })
            small.DrawImage(coarse, 0, 0, SKSamplingOptions.Default, paint);
        using var shadow = SKImage.FromBitmap(blurred);
        canvas.DrawImage(shadow, SKRect.Create(area.Left, area.Top, width * ShadowStep, height * ShadowStep), smooth);
    }

    void DrawSunshine(SKCanvas canvas, Shine shine)
    {
        // Whole numbers keep a culture's decimal comma out of the path data.
        using var path = SKPath.ParseSvgPathData("M" + string.Join(' ', shine.Points.Select(camera.Project).Select(point => $"{(int)point.X} {(int)point.Y}")) + "Z");
        using var paint = new SKPaint { Color = ColorOf(shine, 1), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shine.Reach * camera.Scale) };
        canvas.DrawPath(path, paint);
    }

    void DrawHalo(SKCanvas canvas, Shine shine)
    {
        // Z holds the pixels for one unit at the lamp's distance, so a nearer lamp gets a larger
        // halo.
        var middle = camera.Project(shine.Points[0]);
        // Without given positions the five colours are spread evenly, so the glow falls to 0.27
        // halfway out and fades to nothing at the rim.
        SKColor[] colors = [ColorOf(shine, 1), ColorOf(shine, 0.6f), ColorOf(shine, 0.27f), ColorOf(shine, 0.08f), ColorOf(shine, 0)];
        using var paint = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(middle.X, middle.Y), shine.Reach * middle.Z, colors, SKShaderTileMode.Clamp) };
        canvas.DrawCircle(middle.X, middle.Y, shine.Reach * middle.Z, paint);
    }

    static SKColor ColorOf(Shine shine, float share)
    {
        // The square root turns linear light roughly into screen values: 0.25 becomes 127. Colours
        // are limited to 1 first, since a larger value would not fit into a byte.
        var color = Vector3.SquareRoot(Vector3.Min(shine.Color, Vector3.One)) * 255;
        return new SKColor((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)(255 * shine.Strength * share));
    }
}
