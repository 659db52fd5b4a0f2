/*
 * Turns the painted colours of a vista into a bitmap and lays the last effects over them. Apply
 * first prepares what all pixels share, the lamps' places and the grid of sun rays, then works
 * through the rows in parallel: contrast, glow, halos, rays, dark corners, and rounding to bytes.
 * The finished bitmap goes through Blurred and then Rounded, in that order, so that the rim stays
 * sharp. The sun and the places compared with it are measured in heights of the picture, in both
 * directions.
 */
namespace Cloverfold.Pictures;

/// <summary>What lies over a finished vista: rays of the sun, a warm glow around it, and darker corners.</summary>
sealed class VistaFinish(PartText vista, Vector2 sun)
{
    /// <summary>
    /// The radius of the corners grows with "fine": a round of 10 at the default 1.4 gives 14
    /// pixels.
    /// </summary>
    readonly float rays = vista.Number("rays", 0), glow = vista.Number("warmth", 0.08f), corners = vista.Number("corners", 0.28f), blur = vista.Number("blur", 0), round = vista.Number("round", 0) * vista.Number("fine", 1.4f);
    readonly Vector3 warm = Ink.Of(vista, "warm", "FFE2A0");

    /// <param name="picture">Colours of the screen; the fourth number is the share that the sky does not fill.</param>
    public SKBitmap Apply(Vector4[] picture, VistaCamera camera, List<Shine> lamps, bool isClear)
    {
        var size = camera.Size;
        var halos = lamps.ConvertAll(lamp => (Place: camera.Project(lamp.Points[0]), lamp));
        var shine = rays > 0 && !isClear ? RaysOf(picture, size) : null;
        var pixels = new byte[picture.Length * 4];
        Parallel.For(0, size.Y, y =>
        {
            for (int x = 0; x < size.X; x++)
            {
                int index = y * size.X + x;
                var place = new Vector2(x + 0.5f, y + 0.5f) / size.Y;
                var color = new Vector3(picture[index].X, picture[index].Y, picture[index].Z);
                // An S-curve, mixed in at 30 %, adds contrast: 0.25 falls to about 0.22, while 0,
                // 0.5 and 1 stay as they are.
                color = Vector3.Lerp(color, color * color * (new Vector3(3) - 2 * color), 0.3f);
                color = Screen(color, warm * (glow * MathF.Exp(-Vector2.DistanceSquared(place, sun) * 1.6f)));
                // A clear layer has no ground on which a halo could lie.
                if (!isClear)
                    foreach (var (at, lamp) in halos)
                    {
                        // The nearness in at.Z makes a halo shrink with distance as the lamp
                        // itself does. At 2 the exponential is below a millionth, so skipping the
                        // rest leaves no visible edge.
                        float far = Vector2.Distance(new Vector2(x, y), new Vector2(at.X, at.Y)) / (size.Y * at.Z * lamp.Reach);
                        if (far < 2)
                            color = Screen(color, lamp.Color * (0.75f * lamp.Strength * MathF.Exp(-far * far * 3.5f)));
                    }
                if (shine != null)
                    color = Screen(color, warm * shine[y / 4 * (size.X / 4 + 1) + x / 4]);
                // Both run from the middle, so their squares add up to about 1.71 in a corner,
                // just past the 1.7 where the darkening is full.
                float aside = (place.X / size.X * size.Y - 0.5f) * 1.9f, above = (place.Y - 0.5f) * 1.8f;
                color *= Vector3.Lerp(Vector3.One, new Vector3(0.5f, 0.45f, 0.62f), corners * Noise.Step(0.45f, 1.7f, aside * aside + above * above));
                // The cast to byte cuts off fractions, so the added half rounds to the nearest
                // step; after the clamp, 255.5 still becomes 255.
                color = Vector3.Clamp(color, Vector3.Zero, Vector3.One) * 255 + new Vector3(0.5f);
                (pixels[4 * index], pixels[4 * index + 1], pixels[4 * index + 2], pixels[4 * index + 3]) = ((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)(isClear ? picture[index].W * 255 : 255));
            }
        });
        return Rounded(Blurred(ModelPainter.ToBitmap(pixels, size.X, size.Y)));
    }

    /// <summary>Gives a picture in a window round corners and a brown rim.</summary>
    SKBitmap Rounded(SKBitmap picture)
    {
        if (round == 0)
            return picture;
        var framed = new SKBitmap(picture.Info.WithAlphaType(SKAlphaType.Premul));
        framed.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(framed);
        float rim = round / 6;
        // A stroke lies half on each side of its path, so the path is moved in by half a rim to
        // keep the whole rim inside the picture.
        var edge = SKRect.Create(rim / 2, rim / 2, picture.Width - rim, picture.Height - rim);
        using var inside = new SKPaint { IsAntialias = true, Shader = SKShader.CreateBitmap(picture) };
        using var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = rim, Color = new SKColor(0xFF8A5A2A) };
        canvas.DrawRoundRect(edge, round, round, inside);
        canvas.DrawRoundRect(edge, round, round, line);
        return framed;
    }

    /// <summary>A backdrop is soft, so that the people before it stand out.</summary>
    SKBitmap Blurred(SKBitmap picture)
    {
        if (blur == 0)
            return picture;
        var soft = new SKBitmap(picture.Info);
        using var canvas = new SKCanvas(soft);
        using var paint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur, SKShaderTileMode.Clamp) };
        using var image = SKImage.FromBitmap(picture);
        canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default, paint);
        return soft;
    }

    /// <summary>
    /// Brightens without passing 1 as long as both inputs are within 0 and 1: 0.5 over 0.5 gives
    /// 0.75.
    /// </summary>
    static Vector3 Screen(Vector3 color, Vector3 added) => Vector3.One - (Vector3.One - color) * (Vector3.One - added);

    /// <summary>Light that comes from the open sky towards each quarter pixel, from the sun's direction.</summary>
    float[] RaysOf(Vector4[] picture, Int2 size)
    {
        // The extra cell takes the remainder of a size that 4 does not divide. Apply finds its
        // cell with the same width, so the two must change together.
        int width = size.X / 4 + 1, height = size.Y / 4 + 1;
        var open = new float[width * height];
        for (int i = 0; i < open.Length; i++)
            open[i] = 1 - picture[Math.Min(i / width * 4, size.Y - 1) * size.X + Math.Min(i % width * 4, size.X - 1)].W;
        var shine = new float[open.Length];
        var source = sun * (size.Y / 4f);
        Parallel.For(0, open.Length, i =>
        {
            const int Steps = 70;
            // The walk starts at the cell and covers 92 % of the way to the sun in 70 steps.
            // Weights fall to about 0.35 at the last step, so what is near the cell counts more.
            Vector2 place = new(i % width, i / width), step = (source - place) / Steps * 0.92f;
            float sum = 0, weight = 1, all = 0;
            for (int k = 0; k < Steps; k++, place += step, weight *= 0.985f)
            {
                all += weight;
                int x = (int)place.X, y = (int)place.Y;
                // Beyond the picture's edge the sky is open in stripes, as between clouds and leaves.
                sum += weight * ((uint)x < (uint)width && (uint)y < (uint)height ? open[y * width + x]
                    : Noise.Step(0.35f, 0.7f, Noise.Soft(MathF.Atan2(place.Y - source.Y, place.X - source.X) * 14 + 50, 3)));
            }
            shine[i] = rays * sum / all;
        });
        return shine;
    }
}
