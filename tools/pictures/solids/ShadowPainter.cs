namespace Cloverfold.Pictures;

/// <summary>Draws the soft shadow that a model throws on the ground, over the patch of trodden earth on which it may stand.</summary>
sealed class ShadowPainter(Lamps lamps, Frame frame, float cell, Vector2 earth)
{
    static readonly Vector3 shade = new(50, 58, 46), darkEarth = new(214, 178, 112), lightEarth = new(236, 207, 148);

    readonly int width = frame.Size.X, height = frame.Size.Y;

    public SKBitmap Paint()
    {
        var strength = new float[width * height];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                // Light from the sky reaches far: without fading, the picture's edge would show.
                float fade = Math.Clamp(Math.Min(Math.Min(x, width - 1 - x), Math.Min(y, height - 1 - y)) / (cell * 0.15f), 0, 1);
                strength[y * width + x] = fade * Math.Clamp(lamps.ShadowAt(frame.GroundAt(x, y)) * 0.74f - 0.04f, 0, 0.52f);
            }
        });
        // Twice each way, or the sixteen suns show as steps.
        for (int i = 0; i < 2; i++)
            strength = Blur(Blur(strength, width, height, 1, width), height, width, width, 1);
        var pixels = new byte[width * height * 4];
        for (int i = 0; i < strength.Length; i++)
        {
            var ground = frame.GroundAt(i % width, i / width);
            float bare = EarthAt(ground, i % width, i / width) * (1 - strength[i]), alpha = strength[i] + bare;
            var color = bare > 0 ? Vector3.Lerp(shade, Vector3.Lerp(darkEarth, lightEarth, Noise.Soft(ground.X * 5, ground.Z * 5)), bare / alpha) : shade;
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2], pixels[4 * i + 3]) = ((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)(255 * alpha));
        }
        return ModelPainter.ToBitmap(pixels, width, height);
    }

    /// <summary>How bare the ground is: the grass thins out towards the walls, in bays and single blades.</summary>
    float EarthAt(Vector3 ground, int x, int y)
    {
        if (earth == default)
            return 0;
        const float Round = 0.7f;
        var beyond = Vector2.Abs(new(ground.X, ground.Z)) - earth / 2 + new Vector2(Round);
        float inside = Round - Vector2.Max(beyond, default).Length() - MathF.Min(0, MathF.Max(beyond.X, beyond.Y));
        inside += (Noise.Soft(ground.X * 2.2f + 7, ground.Z * 2.2f) - 0.5f) * 0.4f + (Noise.Soft(x * 0.5f, y * 0.22f) - 0.5f) * 0.2f;
        return 0.3f * Noise.Step(-0.2f, 0.1f, inside) + 0.58f * Noise.Step(0.05f, 0.26f, inside);
    }

    /// <summary>Averages along lines, given by their length, their number, and the steps between pixels and between lines.</summary>
    float[] Blur(float[] from, int length, int lines, int pixelStep, int lineStep)
    {
        int reach = Math.Max(1, (int)(cell * 0.025f));
        var blurred = new float[from.Length];
        for (int line = 0; line < lines; line++)
            for (int i = 0; i < length; i++)
            {
                float sum = 0;
                for (int j = Math.Max(0, i - reach); j <= Math.Min(length - 1, i + reach); j++)
                    sum += from[line * lineStep + j * pixelStep];
                blurred[line * lineStep + i * pixelStep] = sum / (2 * reach + 1);
            }
        return blurred;
    }
}
