namespace Cloverfold.Pictures;

/// <summary>Draws the soft shadow that a model throws on the ground.</summary>
sealed class ShadowPainter(Lamps lamps, Frame frame, float cell)
{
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
        for (int i = 0; i < 2; i++) strength = Blur(Blur(strength, width, height, 1, width), height, width, width, 1);
        var pixels = new byte[width * height * 4];
        for (int i = 0; i < strength.Length; i++) (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2], pixels[4 * i + 3]) = (50, 58, 46, (byte)(255 * strength[i]));
        return ModelPainter.ToBitmap(pixels, width, height);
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
                for (int j = Math.Max(0, i - reach); j <= Math.Min(length - 1, i + reach); j++) sum += from[line * lineStep + j * pixelStep];
                blurred[line * lineStep + i * pixelStep] = sum / (2 * reach + 1);
            }
        return blurred;
    }
}
