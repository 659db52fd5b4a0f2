using System.ComponentModel;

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
        Vector2 PointOf(int x, int y) => min + new Vector2(x + 0.5f, y + 0.5f) / PixelsPerUnit;

        // How far inside the metal each pixel is.
        var depths = new float[width * height];
        Array.Fill(depths, -Margin);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var point = PointOf(x, y);
                var depth = -plate.Distance(point);
                if (depth > 0)
                    foreach (var hole in holes)
                        depth = Math.Min(depth, Vector2.Distance(point, hole) - HoleRadius);
                depths[y * width + x] = depth;
                // Far from the plate, the next pixels are outside its shadow too.
                if (depth < -Margin)
                    x += (int)((-depth - Margin) * PixelsPerUnit);
            }

        var tones = metals[plate.Metal];
        var hasGroove = plate.Kind != LidPlate.Kinds.Bar;
        var pixels = new Color32[depths.Length];
        Array.Fill(pixels, shadowColor.WithAlpha(0));
        for (var y = 1; y < height - ShadowDrop; y++)
        {
            var brush = 0.07f * (Maths.Noise(0.5f, y * 0.3f) - 0.5f);
            for (var x = ShadowDrop / 2; x < width - 1; x++)
            {
                var i = y * width + x;
                var cover = Smooth(depths[i] * PixelsPerUnit + 0.5f);
                var shadow = 0.45f * Smooth(depths[i + ShadowDrop * width - ShadowDrop / 2] / (2 * ShadowWidth) + 0.5f);
                if (cover == 0)
                {
                    if (shadow > 0)
                        pixels[i] = shadowColor.WithAlpha(shadow);
                    continue;
                }
                var outward = new Vector2(depths[i - 1] - depths[i + 1], depths[i - width] - depths[i + width]) * (PixelsPerUnit / 2);
                var color = Shade(tones, PointOf(x, y), depths[i], Vector2.Dot(outward, toLight), brush, hasGroove);
                var alpha = cover + shadow * (1 - cover);
                pixels[i] = Color.Lerp(shadowColor, color, cover / alpha).WithAlpha(alpha);
            }
        }

        texture = Texture.Create(width, height);
        texture.SetPixels(pixels);
        var size = new Vector2(width, height);
        SceneObject.Get<SpritePainter>().Sprite = Sprite.Create(texture, new(Vector2.Zero, size), (middle - min) * PixelsPerUnit / size, PixelsPerUnit);
    }

    protected override void WhenDestroyed() => Destroy(texture);

    /// <param name="facing">1 where the nearest edge faces the light, and -1 where it faces away.</param>
    static Color Shade(Tones tones, Vector2 point, float depth, float facing, float brush, bool hasGroove)
    {
        var across = Vector2.Dot(point, toLight);
        var sheen = 0.2f * MathF.Sin(across * 2.6f + 0.6f) + 0.08f * MathF.Sin(across * 7.3f);
        var slope = 1 - Smooth((depth - Bevel) / 0.025f + 0.5f);
        var light = 0.08f + sheen + brush + slope * facing * 1.05f;
        if (hasGroove)
        {
            var fromGroove = (depth - Groove) / 0.02f;
            if (Math.Abs(fromGroove) < 1)
                light += (1 - Math.Abs(fromGroove)) * (fromGroove * facing * 1.6f - 0.3f);
        }
        var color = light > 0 ? Color.Lerp(tones.middle, tones.light, light) : Color.Lerp(tones.middle, tones.dark, -light);
        return Color.Lerp(tones.line, color, Smooth((depth - Line) * PixelsPerUnit + 0.5f));
    }

    static float Smooth(float t) => t <= 0 ? 0 : t >= 1 ? 1 : t * t * (3 - 2 * t);

    class Tones
    {
        public Color light, middle, dark;
        [Description("the outline")] public Color line;
    }
}
