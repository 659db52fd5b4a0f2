/*
 * Computes the colour and cover of each pixel of a layer from a mesh, the land, the light and the
 * sky. Paint first makes the water's mirror image, if the layer has land with water, and then asks
 * a VistaPass which triangle each of a pixel's nine points shows. ColorAt lights that point or
 * hands it to Water, adds the haze, and LineAt darkens outlines before the points are averaged.
 * The mirror image is kept in a field and has to be complete before the parallel rows start,
 * because Water reads it. Each row writes only its own pixels, so no locks are needed.
 */
namespace Cloverfold.Pictures;

/// <summary>Paints a vista in perspective: land, water, things and sky, and light over them all.</summary>
sealed class VistaPainter(VistaCamera camera, Land land, VistaLight light, VistaSky sky)
{
    // A pixel has 3 × 3 points.
    const int Fineness = 3;

    /// <summary>The first two surfaces of a mesh that has land.</summary>
    public const int Ground = 0, Grass = 1;

    /// <summary>
    /// A ring about 3 points wide in radius, which is one pixel at a Fineness of 3; the offsets
    /// have to grow with it if lines are to keep their width.
    /// </summary>
    static readonly (int X, int Y)[] around = [(3, 0), (2, 2), (0, 3), (-2, 2), (-3, 0), (-2, -2), (0, -3), (2, -2)];

    readonly int width = camera.Size.X, height = camera.Size.Y;
    Vector3[]? reflection;

    /// <summary>Paints one layer. Only the one with the land has a sky; the others are clear where nothing stands.</summary>
    public Vector4[] Paint(Mesh mesh, bool hasLand)
    {
        Triangle[] triangles = [.. mesh.Triangles];
        Surface[] surfaces = [.. mesh.Surfaces];
        if (hasLand && land.HasWater)
            reflection = Reflect(triangles, surfaces);
        var pass = new VistaPass(triangles, camera, Fineness);
        var map = pass.Map;
        var shown = map.Triangle!;
        var picture = new Vector4[width * height];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                var sum = Vector3.Zero;
                int count = 0;
                for (int i = 0; i < Fineness * Fineness; i++)
                {
                    // Points lie row by row over the whole map: for pixel (2, 1) and i = 5, that
                    // is column 8 of row 4.
                    int at = (y * Fineness + i / Fineness) * map.Width + x * Fineness + i % Fineness;
                    if (shown[at] < 0)
                        continue;
                    // Points are turned into colours of the screen before they are summed, so the
                    // average is taken there and not in linear light.
                    sum += Light.ToScreen(ColorAt(triangles, surfaces, pass, at, i), LineAt(x * Fineness + i % Fineness, y * Fineness + i / Fineness, at));
                    count++;
                }
                // With land, the sky fills the uncovered share. Otherwise the sum is divided by
                // the points that hit, so an edge keeps its full colour: 3 hits of 9 give their
                // own average and a cover of 1/3.
                float cover = (float)count / (Fineness * Fineness);
                if (hasLand)
                    picture[y * width + x] = new Vector4(sum / (Fineness * Fineness) + Light.ToScreen(sky.At(PlaceOf(x, y))) * (1 - cover), cover);
                else if (count > 0)
                    picture[y * width + x] = new Vector4(sum / count, cover);
            }
        });
        return picture;

        // Lines run around things and where one part lies before another, and fade with the distance.
        float LineAt(int x, int y, int at)
        {
            float strength = surfaces[triangles[shown[at]].Surface].Line, near = map.Depth[at], line = 0;
            if (strength == 0)
                return 0;
            foreach (var (offsetX, offsetY) in around)
            {
                int otherX = x + offsetX, otherY = y + offsetY;
                if ((uint)otherX >= (uint)map.Width || (uint)otherY >= (uint)map.Height)
                    continue;
                int other = otherY * map.Width + otherX;
                // Depth holds nearness, so its inverse is the distance, and ahead tells how much
                // farther the neighbour lies. Only the nearer side gets the line: a neighbour of
                // another part 0.1 behind gives 0.3, and empty space gives the full 0.5.
                float ahead = shown[other] < 0 ? 1 : 1 / map.Depth[other] - 1 / near;
                if (shown[other] < 0 || ahead > 0.05f && !pass.IsSamePart(at, other))
                    line = MathF.Max(line, MathF.Min(0.5f, 0.2f + ahead));
            }
            // Lines keep their full strength up to a distance of 9 and fade to 0.15 of it at 60.
            return line * strength * Math.Clamp(near * 9, 0.15f, 1);
        }
    }

    Vector2 PlaceOf(float x, float y) => new Vector2(x + 0.5f, y + 0.5f) / height;

    Vector3 ColorAt(Triangle[] triangles, Surface[] surfaces, VistaPass pass, int at, int group)
    {
        int index = pass.Map.Triangle![at];
        ref readonly var triangle = ref triangles[index];
        var surface = surfaces[triangle.Surface];
        var shares = pass.SharesAt(at, index);
        var point = triangle.A * shares.A + triangle.B * shares.B + triangle.C * shares.C;
        var view = camera.Eye - point;
        float distance = view.Length();
        view /= distance;
        Vector3 color, lit;
        if (surface == surfaces[Ground] && land.HasWater && land.HeightAt(point.X, point.Z) < land.Water)
            lit = Water(point, view, distance, group);
        else
        {
            var normal = Vector3.Normalize(triangle.NormalA * shares.A + triangle.NormalB * shares.B + triangle.NormalC * shares.C);
            float lets = surface.LightDistance > 0.02f ? 0.35f : 0;
            if (surface == surfaces[Ground])
                (color, normal) = (land.ColorAt(point.X, point.Z), land.NormalAt(point.X, point.Z));
            else if (surface == surfaces[Grass])
            {
                // Corner C is the tip of a blade: brightness rises from 0.74 at the foot to 1.1
                // there. The ground's colour is taken at corner A, so it is the same along the
                // whole blade.
                float up = shares.C;
                (color, lets) = (land.ColorAt(triangle.A.X, triangle.A.Z) * triangle.Tint * (0.74f + 0.36f * up), 0.4f);
            }
            else
            {
                // Below zero, the eye and the normal are on different sides of the triangle, so
                // the normal is turned to the side that is seen. The cross product is in both
                // factors, so the order of the corners does not matter.
                if (Vector3.Dot(Vector3.Cross(triangle.B - triangle.A, triangle.C - triangle.A), view) * Vector3.Dot(Vector3.Cross(triangle.B - triangle.A, triangle.C - triangle.A), normal) < 0)
                    normal = -normal;
                color = ModelPainter.ColorOf(triangle, surface, shares, point, ref normal);
            }
            lit = light.Reflect(surface, color, point, normal, view, group, lets);
        }
        // The air's colour is taken from one fixed spot just above the horizon, so that the haze
        // has the same tint across the picture.
        return light.Through(lit, distance, sky.At(new Vector2(0.8f, camera.Horizon / height - 0.02f)));
    }

    /// <summary>Water mirrors what stands around it, and the more the flatter one looks at it.</summary>
    Vector3 Water(Vector3 point, Vector3 view, float distance, int group)
    {
        float wave = Noise.Soft(point.X * 2.4f, point.Z * 5.5f) + 0.5f * Noise.Soft(point.X * 6 + 9, point.Z * 14) - 0.75f, depth = land.Water - land.HeightAt(point.X, point.Z);
        var place = camera.Project(point);
        // Waves shift the place where the mirror image is read, and less so far away: at a
        // distance of 12 the 26 pixels shrink to 6.5. The clamp keeps the shifted place inside the
        // image.
        int x = Math.Clamp((int)(place.X + wave * 26 / (1 + distance * 0.25f)), 0, width - 1), y = Math.Clamp((int)(place.Y + wave * 34 / (1 + distance * 0.25f)), 0, height - 1);
        // From 0.16 when looking straight down to 0.66 when looking level over the water.
        float mirrored = 0.16f + 0.5f * MathF.Pow(1 - view.Y, 3);
        var surface = new Surface { LightDistance = 0.02f };
        var own = light.Reflect(surface, Vector3.Lerp(land.WaterColor * 1.4f, land.WaterColor * 0.85f, Noise.Step(0, 0.35f, depth)), point, Vector3.UnitY, view, group, 0);
        var color = Vector3.Lerp(own, reflection![y * width + x] * new Vector3(0.58f, 0.88f, 1.04f), mirrored);
        // Crests and the rim at the bank are white.
        float crest = Noise.Step(0.36f, 0.52f, wave) * 0.35f + Noise.Step(0.05f, 0.015f, depth + 0.02f * wave) * 0.45f;
        return color + (Vector3.One - color) * crest * own.Length();
    }

    /// <summary>What the water mirrors at each pixel.</summary>
    Vector3[] Reflect(Triangle[] triangles, Surface[] surfaces)
    {
        // Grass is left out of the mirror image. The pass therefore numbers the triangles of this
        // shorter array, and its indices must not be used on the full one.
        Triangle[] solid = Array.FindAll(triangles, triangle => triangle.Surface != Grass);
        var pass = new VistaPass(solid, camera, 1, land.Water);
        var colors = new Vector3[width * height];
        float horizon = camera.Horizon / height;
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                int at = y * width + x, index = pass.Map.Triangle![at];
                var place = PlaceOf(x, y);
                // The sky is mirrored at the horizon: with the horizon at 0.4, a place at 0.7
                // shows the sky at 0.1.
                if (index < 0)
                    colors[at] = sky.At(new Vector2(place.X, MathF.Max(0, 2 * horizon - place.Y)));
                else
                {
                    var surface = surfaces[solid[index].Surface];
                    var (a, b, c) = pass.SharesAt(at, index);
                    ref readonly var triangle = ref solid[index];
                    var point = triangle.A * a + triangle.B * b + triangle.C * c;
                    var normal = Vector3.Normalize(triangle.NormalA * a + triangle.NormalB * b + triangle.NormalC * c);
                    var color = surface == surfaces[Ground] ? land.ColorAt(point.X, point.Z) : ModelPainter.ColorOf(triangle, surface, (a, b, c), point, ref normal);
                    // With x + y * 3, the pixels of any 3 × 3 block ask nine different groups of
                    // lights, which spreads the grain of the soft shadows evenly.
                    colors[at] = light.Reflect(surface, color, point, normal, Vector3.Normalize(camera.Eye - point), x + y * 3, 0);
                }
            }
        });
        return colors;
    }
}
