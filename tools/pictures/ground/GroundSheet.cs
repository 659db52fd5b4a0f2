namespace Cloverfold.Pictures;

/// <summary>A square of ground as the camera sees it, twice as wide as high, whose opposite edges match.</summary>
sealed class GroundSheet(int diamonds)
{
    readonly Random random = new(7);

    public int Width => Bitmap.Width;
    public int Height => Bitmap.Height;

    /// <summary>How many cells of ground it shows.</summary>
    public int Cells => 2 * diamonds * diamonds;

    public SKBitmap Bitmap { get; } = new(new SKImageInfo(diamonds * ModelWorkshop.Cell, diamonds * ModelWorkshop.Cell / 2, SKColorType.Rgba8888, SKAlphaType.Premul));

    public float Between(float low, float high) => low + (high - low) * random.NextSingle();

    /// <summary>Soft noise from 0 to 1 with so many hills across the sheet.</summary>
    public static float Hills(Vector2 place, int count) => Noise.Soft(place.X * count, place.Y * count, count);

    public static SKColor ToColor(Vector3 color, float alpha = 1) => (SKColor)new SKColorF(color.X, color.Y, color.Z, alpha);

    /// <summary>Colours every pixel. Places run from 0 to 1, to the right and down.</summary>
    public void Fill(Func<Vector2, SKColor> colorAt)
    {
        var pixels = new SKColor[Width * Height];
        Parallel.For(0, pixels.Length, i => pixels[i] = colorAt(new((i % Width + 0.5f) / Width, (i / Width + 0.5f) / Height)));
        Bitmap.Pixels = pixels;
    }

    /// <summary>Draws something around the origin, and puts it at a place of the sheet. What crosses an edge comes back at the opposite one.</summary>
    public void Stamp(Vector2 place, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(SKRect.Create(-200, -200, 400, 400)));
        using var picture = recorder.EndRecording();
        using var canvas = new SKCanvas(Bitmap);
        for (int i = 0; i < 9; i++)
            canvas.DrawPicture(picture, (place.X + i % 3 - 1) * Width, (place.Y + i / 3 - 1) * Height);
    }

    /// <summary>Stamps so many things for each cell, at random places.</summary>
    public void Scatter(float perCell, Action<SKCanvas, Vector2> draw)
    {
        for (int i = 0; i < perCell * Cells; i++)
        {
            var place = new Vector2(Between(0, 1), Between(0, 1));
            Stamp(place, canvas => draw(canvas, place));
        }
    }

    /// <summary>The colours of this sheet, with the red of another as an alpha from a half to one.</summary>
    public SKBitmap WithEdge(GroundSheet edge)
    {
        SKColor[] colors = Bitmap.Pixels, edges = edge.Bitmap.Pixels;
        var pixels = new byte[colors.Length * 4];
        for (int i = 0; i < colors.Length; i++)
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2], pixels[4 * i + 3]) = (colors[i].Red, colors[i].Green, colors[i].Blue, (byte)(129 + (edges[i].Red / 2 & ~1)));
        return ModelPainter.ToBitmap(pixels, Width, Height);
    }
}
