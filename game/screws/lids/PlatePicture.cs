using System.Buffers;
using System.Runtime.CompilerServices;

namespace Vantor.Game;

/// <summary>Paints a plate of any outline as bevelled, brushed metal with holes and a soft shadow, and shows it.</summary>
[Needs(typeof(SpritePainter))]
public class PlatePicture : SceneComponent
{
    const float PixelsPerUnit = 150;

    // All lengths are in the lid's units.
    const float HoleRadius = 0.155f, Line = 0.022f, Bevel = 0.085f, Groove = 0.2f, ShadowWidth = 0.09f, Margin = 0.16f;

    /// <summary>The shadow lies this many pixels below the plate, and half as many to its right.</summary>
    const int ShadowDrop = 8;

    /// <summary>No plate reaches further than this from the middle of the lid.</summary>
    const float SheenReach = 14;

    const int LightSteps = 256;

    /// <summary>The brightness of flat metal for each pixel along the direction of the light.</summary>
    static readonly float[] sheens = MakeSheens();

    static readonly Vector2 toLight = Vector2.Normalize(new(-0.55f, 0.83f));
    static readonly Color shadowColor = new(0.16f, 0.07f, 0.02f);

    [Stored, Description("the colours of each metal")] Dictionary<LidPlate.Metals, Tones> metals = [];

    Texture texture;

    /// <param name="middle">The point of the lid at which the plate's object stands.</param>
    public void Paint(LidPlate plate, Vector2 middle, Vector2[] holes)
    {
        Vector2 min = plate.Points[0], max = min;
        foreach (var point in plate.Points)
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        min -= new Vector2(plate.Rounding + Margin);
        max += new Vector2(plate.Rounding + Margin);
        int width = (int)((max.X - min.X) * PixelsPerUnit), height = (int)((max.Y - min.Y) * PixelsPerUnit);
        var pixels = RentPainted(new Sheet(min, width, height, plate.Kind != LidPlate.Kinds.Bar), plate, holes, metals);

        texture = Texture.Create(width, height);
        texture.SetPixels(pixels.AsSpan(0, width * height));
        ArrayPool<Color32>.Shared.Return(pixels);
        var size = new Vector2(width, height);
        SceneObject.Get<SpritePainter>().Sprite = Sprite.Create(texture, new(Vector2.Zero, size), (middle - min) * PixelsPerUnit / size, PixelsPerUnit);
    }

    /// <summary>
    /// Paints a tiny plate that nobody sees. The first plate of a program compiles much code and takes a frame; any thread may do that ahead.
    /// </summary>
    public static void WarmUp() => ArrayPool<Color32>.Shared.Return(
        RentPainted(new Sheet(default, 16, 16, true), new LidPlate { Points = [default], Rounding = 1 }, [default], new() { [default] = new() }));

    protected override void WhenDestroyed() => Destroy(texture);

    /// <summary>The caller returns the pixels to their pool.</summary>
    static Color32[] RentPainted(Sheet sheet, LidPlate plate, Vector2[] holes, Dictionary<LidPlate.Metals, Tones> metals)
    {
        var depths = ArrayPool<float>.Shared.Rent(sheet.Width * sheet.Height);
        var pixels = ArrayPool<Color32>.Shared.Rent(sheet.Width * sheet.Height);
        MeasureDepths(sheet, plate, holes, depths);
        PaintPixels(sheet, metals[plate.Metal], depths, pixels);
        ArrayPool<float>.Shared.Return(depths);
        return pixels;
    }

    /// <summary>Finds how far inside the metal each pixel is. Far from every edge a rough value is enough, so such pixels are skipped.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void MeasureDepths(Sheet sheet, LidPlate plate, Vector2[] holes, float[] depths)
    {
        for (var y = 0; y < sheet.Height; y++)
            for (var x = 0; x < sheet.Width;)
            {
                var point = sheet.PointOf(x, y);
                var depth = -plate.Distance(point);
                if (depth > 0)
                    foreach (var hole in holes)
                        depth = Math.Min(depth, Vector2.Distance(point, hole) - HoleRadius);
                var spare = Math.Max(-ShadowWidth - depth, depth - sheet.FlatDepth - 2 / PixelsPerUnit);
                var count = Math.Clamp((int)(spare * PixelsPerUnit), 1, sheet.Width - x);
                depths.AsSpan(y * sheet.Width + x, count).Fill(depth);
                x += count;
            }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void PaintPixels(Sheet sheet, Tones tones, float[] depths, Color32[] pixels)
    {
        var (width, flatDepth) = (sheet.Width, sheet.FlatDepth);
        Span<Color32> flatColors = stackalloc Color32[2 * LightSteps + 1];
        for (var i = 0; i < flatColors.Length; i++)
            flatColors[i] = tones.At((float)i / LightSteps - 1);
        pixels.AsSpan(0, width * sheet.Height).Fill(shadowColor.WithAlpha(0));
        for (var y = 1; y < sheet.Height - ShadowDrop; y++)
        {
            var brush = 0.07f * (Maths.Noise(0.5f, y * 0.3f) - 0.5f);
            for (var x = ShadowDrop / 2; x < width - 1; x++)
            {
                var i = y * width + x;
                var (depth, shadowDepth) = (depths[i], depths[i + ShadowDrop * width - ShadowDrop / 2]);
                if (depth < -ShadowWidth && shadowDepth < -ShadowWidth)
                    continue;
                var light = sheens[(int)((Vector2.Dot(sheet.PointOf(x, y), toLight) + SheenReach) * PixelsPerUnit)] + brush;
                if (depth > flatDepth)
                {
                    pixels[i] = flatColors[(int)((light + 1) * LightSteps)];
                    continue;
                }
                var cover = Smooth(depth * PixelsPerUnit + 0.5f);
                var shadow = 0.45f * Smooth(shadowDepth / (2 * ShadowWidth) + 0.5f);
                if (cover == 0)
                {
                    pixels[i] = shadowColor.WithAlpha(shadow);
                    continue;
                }
                var outward = new Vector2(depths[i - 1] - depths[i + 1], depths[i - width] - depths[i + width]) * (PixelsPerUnit / 2);
                var color = ShadeEdge(tones, light, depth, Vector2.Dot(outward, toLight), sheet.HasGroove);
                var alpha = cover + shadow * (1 - cover);
                pixels[i] = Color.Lerp(shadowColor, color, cover / alpha).WithAlpha(alpha);
            }
        }
    }

    static float[] MakeSheens()
    {
        var made = new float[(int)(2 * SheenReach * PixelsPerUnit)];
        for (var i = 0; i < made.Length; i++)
        {
            var across = i / PixelsPerUnit - SheenReach;
            made[i] = 0.08f + 0.2f * MathF.Sin(across * 2.6f + 0.6f) + 0.08f * MathF.Sin(across * 7.3f);
        }
        return made;
    }

    /// <param name="facing">1 where the nearest edge faces the light, and -1 where it faces away.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Color ShadeEdge(Tones tones, float light, float depth, float facing, bool hasGroove)
    {
        var slope = 1 - Smooth((depth - Bevel) / 0.025f + 0.5f);
        light += slope * facing * 1.05f;
        if (hasGroove)
        {
            var fromGroove = (depth - Groove) / 0.02f;
            if (Math.Abs(fromGroove) < 1)
                light += (1 - Math.Abs(fromGroove)) * (fromGroove * facing * 1.6f - 0.3f);
        }
        return Color.Lerp(tones.line, tones.At(light), Smooth((depth - Line) * PixelsPerUnit + 0.5f));
    }

    static float Smooth(float t) => t <= 0 ? 0 : t >= 1 ? 1 : t * t * (3 - 2 * t);

    class Tones
    {
        public Color light, middle, dark;
        [Description("the outline")] public Color line;

        /// <summary>Returns the colour for a brightness from -1 to 1.</summary>
        public Color At(float brightness) => Color.Lerp(middle, brightness > 0 ? light : dark, Math.Abs(brightness));
    }

    /// <summary>The pixels of one plate. The corner is the point of the lid at their lower left.</summary>
    readonly record struct Sheet(Vector2 Corner, int Width, int Height, bool HasGroove)
    {
        /// <summary>Deeper than this, the metal has neither bevel nor groove.</summary>
        public float FlatDepth => (HasGroove ? Groove : Bevel) + 0.02f;

        public Vector2 PointOf(int x, int y) => Corner + new Vector2(x + 0.5f, y + 0.5f) / PixelsPerUnit;
    }
}
