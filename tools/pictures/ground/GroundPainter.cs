/*
 * Builds each picture on a GroundSheet: Fill colours every pixel from noise, then Scatter or Stamp
 * lays small shapes over it, later ones covering earlier ones. Grass and waves return that sheet's
 * bitmap. Earth and cobbles also draw a second sheet, whose red WithEdge turns into the alpha.
 * Fill calls its function from several threads, so that function must use neither the shared paint
 * nor a sheet's random numbers. Those come in a fixed sequence, so an added or removed call to
 * Between changes everything drawn after it on that sheet.
 */
using static Cloverfold.Pictures.GroundSheet;

namespace Cloverfold.Pictures;

/// <summary>
/// Paints the repeating pictures of the ground, in screen colours: the ground takes no light. The alpha of earth and cobbles is not their
/// opacity. It tells the game how far each pixel reaches into the grass at the edge of a lane.
/// </summary>
sealed class GroundPainter(GroundText text)
{
    /// <summary>
    /// One paint serves all shapes, so they must be drawn one after another.
    /// </summary>
    readonly SKPaint paint = new() { IsAntialias = true };

    /// <summary>Blades, clover and tiny flowers on a clear sheet, which the game lays over the colour of the land.</summary>
    public SKBitmap PaintGrass()
    {
        var sheet = new GroundSheet(8);
        Vector3 dark = text.Color("dark"), light = text.Color("light");
        sheet.Fill(place =>
        {
            // The weights add up to 1, so this runs from -0.5 to 0.5. The sign picks the colour
            // and the distance from zero its strength: -0.2 gives dark at an alpha of 0.1.
            float mottle = Hills(place, 14) * 0.5f + Hills(place, 31) * 0.32f + Hills(place, 70) * 0.18f - 0.5f;
            return ToColor(mottle < 0 ? dark : light, MathF.Abs(mottle) * 0.5f);
        });
        sheet.Scatter(text.Number("blades"), (canvas, place) =>
        {
            // These are the broadest hills of the mottling, so light blades gather where the land
            // is light. The random part blends the borders: at a height of 0.7 about four blades
            // in five are light.
            bool isLight = Hills(place, 14) + sheet.Between(-0.35f, 0.35f) > 0.5f;
            Blade(canvas, 0, sheet.Between(-4, 5), sheet.Between(7, 13), ToColor(isLight ? light : dark, sheet.Between(0.12f, 0.3f)));
        });
        sheet.Scatter(text.Number("tufts"), (canvas, place) =>
        {
            // Below 0.25 no tuft grows and from 0.7 on none is dropped; the random limit between
            // them thins out the rim of a patch.
            if (Hills(place, 9) < sheet.Between(0.25f, 0.7f))
                return;
            float size = sheet.Between(9, 19);
            Oval(canvas, 2, 1, size * 0.7f, size * 0.2f, ToColor(dark, 0.16f));
            for (int i = 0, count = (int)sheet.Between(3, 7); i < count; i++)
            {
                // Counts from the middle of the tuft, so outer blades stand and lean outward: four
                // blades get -1.5, -0.5, 0.5 and 1.5 before the random shift.
                float side = i - (count - 1) / 2f + sheet.Between(-0.3f, 0.3f);
                Blade(canvas, side * 3, side * size * 0.22f, size * sheet.Between(0.7f, 1.15f), i % 2 == 0 ? ToColor(dark, 0.5f) : ToColor(light, 0.55f));
            }
        });
        sheet.Scatter(text.Number("clover"), (canvas, place) =>
        {
            // Plants outside the highest hills are dropped, so clover grows in patches and fewer
            // appear than the text's number asks for.
            if (Hills(place + new Vector2(0.5f), 10) < 0.7f)
                return;
            // The darker, slightly larger leaves lie lower and come first, so that they show as a
            // shadow.
            Petals(canvas, 1.5f, 3, 3.6f, ToColor(dark, 0.35f));
            Petals(canvas, 0, 3, 3.3f, ToColor(text.Color("leaves"), 0.7f));
        });
        sheet.Scatter(text.Number("flowers"), (canvas, place) =>
        {
            if (Hills(place + new Vector2(0.25f), 8) < 0.66f)
                return;
            Oval(canvas, 1, 3, 5, 2.5f, ToColor(dark, 0.3f));
            Petals(canvas, 0, 5, 2.5f, ToColor(text.Color("petals")));
            Oval(canvas, 0, 0, 1.9f, 1.5f, ToColor(text.Color("middle")));
        });
        return sheet.Bitmap;
    }

    /// <summary>Trodden earth with pebbles. Blades of grass hang over its edge.</summary>
    public SKBitmap PaintEarth()
    {
        // Each sheet has its own random sequence, so changes to the edge do not move the pebbles.
        GroundSheet sheet = new(4), edge = new(4);
        var shade = text.Color("crevice");
        sheet.Fill(place => ToColor(Vector3.Lerp(text.Color("dark"), text.Color("light"),
            Noise.Step(0.25f, 0.7f, Hills(place, 8) * 0.45f + Hills(place, 21) * 0.35f + Hills(place, 60) * 0.2f))));
        sheet.Scatter(30, (canvas, _) => Oval(canvas, 0, 0, sheet.Between(1.5f, 7), sheet.Between(0.8f, 1.8f), ToColor(shade, sheet.Between(0.08f, 0.25f))));
        sheet.Scatter(text.Number("pebbles"), (canvas, place) =>
        {
            if (Hills(place, 11) < 0.45f)
                return;
            // The cube makes most pebbles small: a random 0.5 gives 2.95, while the largest come
            // near 8.2.
            float size = 2.2f + 6 * MathF.Pow(sheet.Between(0, 1), 3);
            Oval(canvas, 1.2f, 1.6f, size * 1.1f, size * 0.7f, ToColor(shade, 0.75f));
            Oval(canvas, 0, 0, size, size * 0.68f, ToColor(text.Color("stone") * sheet.Between(0.88f, 1)));
            Oval(canvas, -size * 0.2f, -size * 0.2f, size * 0.55f, size * 0.3f, ToColor(Vector3.One, 0.4f));
        });
        edge.Fill(place => ToColor(new Vector3(0.35f + Hills(place, 13) * 0.4f + Hills(place, 40) * 0.25f)));
        // Black at 0.42 lowers the red below it, from 0.8 to about 0.46. The earth reaches less
        // far there, which leaves the shape of a blade in the grass.
        edge.Scatter(75, (canvas, _) =>
        {
            for (int i = -1; i <= 1; i++)
                Blade(canvas, i * 4, i * 5 + edge.Between(-2, 2), edge.Between(9, 16), ToColor(Vector3.Zero, 0.42f), 2.8f);
        });
        return sheet.WithEdge(edge);
    }

    /// <summary>Round paving stones. At the edge of a square whole stones are missing.</summary>
    public SKBitmap PaintCobbles()
    {
        // Must be even: every second row is shifted by half a stone, and with an odd number two
        // unshifted rows would meet at the seam.
        const int Across = 18;
        GroundSheet sheet = new(4), edge = new(4);
        sheet.Fill(_ => ToColor(text.Color("crevice")));
        edge.Fill(_ => SKColors.Black);
        // Rows run from far to near, so nearer stones overlap those behind them.
        for (int row = 0; row < Across; row++)
            for (int column = 0; column < Across; column++)
            {
                var place = new Vector2(column + row % 2 * 0.5f + sheet.Between(-0.09f, 0.09f), row + sheet.Between(-0.08f, 0.08f)) / Across;
                float wide = sheet.Between(17, 21), high = sheet.Between(8.2f, 10);
                var color = Vector3.Lerp(text.Color("dark"), text.Color("light"), sheet.Between(0, 1));
                if (sheet.Between(0, 1) < 0.15f)
                    color = text.Color("stone");
                // A darker stone below serves as the side, a smaller one above it as the top, and
                // a pale oval as the shine.
                sheet.Stamp(place, canvas =>
                {
                    Stone(canvas, 1.5f, wide, high, ToColor(color * new Vector3(0.82f, 0.77f, 0.72f)));
                    Stone(canvas, -1.2f, wide - 0.6f, high - 0.8f, ToColor(color));
                    Oval(canvas, -4, -3.5f, wide * 0.5f, high * 0.32f, ToColor(Vector3.One, 0.18f));
                });
                // One number for the whole stone, so that it stays or goes as a whole.
                float reach = edge.Between(0.25f, 1);
                // Its rim reaches less far than its middle, so that a stone which is cut by the edge is a smaller round stone.
                edge.Stamp(place, canvas =>
                {
                    // Goes from the rim inward, each smaller stone covering the middle of the
                    // last. A reach of 0.8 gives 0.5, 0.63, 0.73 and 0.78. The joints stay black,
                    // the lowest reach.
                    for (float part = 1; part > 0; part -= 0.25f)
                        Stone(canvas, 0.5f, (wide + 1) * part, (high + 1.5f) * part, ToColor(new Vector3(reach - 0.3f * part * part)));
                });
            }
        return sheet.WithEdge(edge);
    }

    /// <summary>Not colours but numbers for the game: red is the net of light on the waves, green a soft noise that tells when each part shines.</summary>
    public static SKBitmap PaintWaves()
    {
        const int Across = 9;
        var sheet = new GroundSheet(4);
        sheet.Fill(place =>
        {
            // Each cell of a 9 × 9 grid holds one point. Bending the place first makes the borders
            // between the cells wavy.
            var bent = place * Across + new Vector2(Hills(place, 15), Hills(place + new Vector2(0.5f), 16)) * 0.55f;
            float nearest = 9, second = 9;
            for (int i = 0; i < 9; i++)
            {
                // Looks at the cell and its eight neighbours. The point is chosen by the wrapped
                // column and row, so that opposite edges match: x = -1 uses column 8 but keeps its
                // own position.
                int x = (int)bent.X + i % 3 - 1, y = (int)bent.Y + i / 3 - 1, column = (x + Across) % Across, row = (y + Across) % Across;
                // Keeps the two smallest distances. With 0.5 and 0.9 so far, a distance of 0.3
                // leaves 0.3 and 0.5.
                float distance = Vector2.Distance(bent, new(x + Noise.At(column, row), y + Noise.At(column, row + 50)));
                (nearest, second) = (MathF.Min(nearest, distance), MathF.Min(second, MathF.Max(nearest, distance)));
            }
            // Midway between two points the distances are equal and red is 1; it fades to 0 where
            // they differ by 0.2.
            return ToColor(new Vector3(Noise.Step(0.2f, 0, second - nearest), Hills(place, 5) * 0.7f + Hills(place, 12) * 0.3f, 0));
        });
        return sheet.Bitmap;
    }

    /// <summary>
    /// Returns the shared paint itself, so its colour holds only until the next call.
    /// </summary>
    SKPaint With(SKColor color)
    {
        paint.Color = color;
        return paint;
    }

    void Oval(SKCanvas canvas, float x, float y, float wide, float high, SKColor color) => canvas.DrawOval(x, y, wide, high, With(color));

    /// <summary>
    /// Wide and high are measured from the middle, as for ovals.
    /// </summary>
    void Stone(SKCanvas canvas, float y, float wide, float high, SKColor color) =>
        canvas.DrawRoundRect(-wide, y - high, 2 * wide, 2 * high, wide * 0.72f, high * 0.8f, With(color));

    /// <summary>
    /// The first petal points up and the others follow at equal angles. Their ring is flatter than
    /// a circle, as the ground is seen at a slant.
    /// </summary>
    void Petals(SKCanvas canvas, float y, int count, float size, SKColor color)
    {
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            Oval(canvas, sin * size * 1.25f, y - cos * size * 0.85f, size, size * 0.72f, color);
        }
    }

    /// <summary>
    /// Stands on the origin and grows upward, which is negative y; only the tip moves by the lean.
    /// </summary>
    void Blade(SKCanvas canvas, float x, float lean, float height, SKColor color, float halfWidth = 1.9f)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(x - halfWidth, 0);
        outline.QuadTo(x - halfWidth, -height * 0.6f, x + lean, -height);
        outline.QuadTo(x + halfWidth, -height * 0.5f, x + halfWidth, 0);
        using var path = outline.Detach();
        canvas.DrawPath(path, With(color));
    }
}
