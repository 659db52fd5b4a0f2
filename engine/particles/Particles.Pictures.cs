/*
 * Draws the live particles in array order, as pictures that face the view. Draw splits them into
 * runs that share a texture and triangles, and DrawRun writes the vertices of each run. Size and
 * colour over a life come from tables that MakeTables fills beforehand, so no curve is evaluated
 * per particle.
 */
namespace Vantor.Engine;

// How particles are drawn.
partial class Particles
{
    float[] sizes = [];
    Vector4[] colors = [];
    (Curve? Size, ColorLine? Color, bool IsMade) tables;

    protected internal override void Draw(DrawList list)
    {
        if (count == 0)
            return;
        MakeTables();
        var toWorld = ToWorld;
        Vector3 right = list.View.Right * WorldSize, up = list.View.Up * WorldSize;
        // Consecutive particles with the same texture are drawn together. Usually that is all of them.
        for (int i = 0; i < count;)
        {
            var area = AreaOf(particles[i]);
            int end = i + 1;
            // Only neighbours are joined, since joining others would change the drawing order.
            // Particles without a picture form runs too, which are skipped below.
            while (end < count && AreaOf(particles[end]) is var next && ReferenceEquals(next?.Texture, area?.Texture) && ReferenceEquals(next?.Triangles, area?.Triangles))
                end++;
            if (area is not null && list.Use(area.Texture, SharedMaterial, Block))
                DrawRun(list, i, end, area, toWorld, right, up);
            i = end;
        }
    }

    void DrawRun(DrawList list, int from, int to, SpriteArea first, in Matrix4x4 toWorld, Vector3 right, Vector3 up)
    {
        bool isQuad = first.Triangles == SpriteArea.Quad;
        var room = isQuad ? list.AddQuads(to - from) : default;
        for (int i = from; i < to; i++)
        {
            ref readonly var particle = ref particles[i];
            var sprite = SpriteOf(particle)!;
            var area = sprite.Area!;
            // With 0.39 s left of 1 s, the age is 0.61 * 64 = 39.04: entry 39, blended 0.04 of the
            // way to entry 40. The clamp keeps at + 1 inside the table.
            float age = (1 - particle.Remaining / particle.StartLifetime) * TableSize;
            int at = Math.Clamp((int)age, 0, TableSize - 1);
            float part = age - at;
            var box = sprite.Rect;
            // Makes the longer side of the picture as long as Size: 64 by 32 pixels at 32 per unit
            // are 2 by 1 units, so a Size of 1 gives the factor 0.5.
            float size = particle.Size * float.Lerp(sizes[at], sizes[at + 1], part) * sprite.PixelsPerUnit / Math.Max(box.Width, box.Height);
            Vector3 x = right * size, y = up * size;
            if (particle.Angle != 0)
            {
                var (sin, cos) = MathF.SinCos(particle.Angle * (MathF.PI / 180));
                (x, y) = (x * cos + y * sin, y * cos - x * sin);
            }
            var place = Local ? Vector3.Transform(particle.Position, toWorld) : particle.Position;
            Color32 color = list.Shade((Color)particle.Color * (Color)Vector4.Lerp(colors[at], colors[at + 1], part));
            var (points, uv) = (area.Vertices, area.UV);
            // Quads take their four vertices from the room reserved for the whole run; other
            // outlines are added one by one with their own triangles.
            var mesh = isQuad ? room.Slice((i - from) * 4, 4) : list.Add(points.Length, area.Triangles);
            for (int k = 0; k < mesh.Length; k++)
            {
                ref var vertex = ref mesh[k];
                vertex.Position = place + x * points[k].X + y * points[k].Y;
                vertex.Color = color;
                vertex.UV = uv[k];
            }
        }
    }

    Sprite? SpriteOf(in Particle particle)
    {
        if (Sprites.Length == 0)
            return null;
        int picture = particle.Picture;
        if (PicturesOverLife)
            picture = Math.Min((int)((1 - particle.Remaining / particle.StartLifetime) * Sprites.Length), Sprites.Length - 1);
        var sprite = Sprites[Math.Clamp(picture, 0, Sprites.Length - 1)];
        // Turns a sprite that merely compares equal to null into a real null, because the pattern
        // in AreaOf tests the reference alone.
        return sprite != null ? sprite : null;
    }

    SpriteArea? AreaOf(in Particle particle) => SpriteOf(particle) is { } sprite ? sprite.Area : null;

    /// <summary>Size and colour over a life, worked out once.</summary>
    void MakeTables()
    {
        if (tables == (SizeOverLife, ColorOverLife, true))
            return;
        tables = (SizeOverLife, ColorOverLife, true);
        // One entry more than TableSize, so that the last interval has an upper end to blend
        // towards.
        if (sizes.Length == 0)
            (sizes, colors) = (new float[TableSize + 1], new Vector4[TableSize + 1]);
        for (int i = 0; i <= TableSize; i++)
        {
            sizes[i] = SizeOverLife.Evaluate(i / (float)TableSize);
            colors[i] = ColorOverLife.Evaluate(i / (float)TableSize);
        }
    }
}
