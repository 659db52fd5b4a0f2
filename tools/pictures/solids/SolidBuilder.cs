/*
 * Turns the text of a part into triangles in the mesh. Add begins the part, enters its surface,
 * and then follows the first key it finds, so the order of the tests decides when a part names
 * several. Boxes, slabs and walls are outlines pulled up, cylinders and lathes go through Turn,
 * and foliage, roofs, rocks and furnishings have builders of their own. Earth sets a size on the
 * mesh and adds no solid.
 */
namespace Cloverfold.Pictures;

/// <summary>Adds the one solid that a part describes.</summary>
sealed class SolidBuilder(Mesh mesh, PartText part, Matrix4x4 place, Palette palette, float tone)
{
    readonly float round = part.Number("round", 0.03f), crease = part.Number("crease", 50);
    /// <summary>
    /// Set by Add before a shape is made, as the triangles are added with it.
    /// </summary>
    int surface;

    public void Add()
    {
        mesh.BeginPart();
        surface = palette.AddSurface(mesh, part, "mat");
        if (part.Has("box"))
            AddBox();
        else if (part.Has("slab"))
            AddPulled(part.Pairs("slab"), place);
        else if (part.Has("wall"))
            AddWall();
        else if (part.Has("cyl"))
            AddCylinder();
        else if (part.Has("lathe"))
            Turn(Shapes.Turned(part.Pairs("lathe"), Sides(mesh.IsFine ? 26 : 22), part.Number("wobble", 0)), part.Number("crease", 65), 0.2f);
        else if (part.Has("ball"))
            AddBall();
        else if (part.Has("tube"))
            AddTube();
        else if (part.Has("leaves"))
            Foliage.Add(mesh, part.Vector("leaves"), part.Text("shape") == "cone", (int)part.Number("count", 400), part.Number("leaf", 0.14f), place, surface, part.Number("mix", 0.12f));
        else if (part.Has("roof"))
            _ = new Roof(mesh, part, place, palette, surface);
        else if (part.Has("rock"))
            Rock.Add(mesh, part.Vector("rock"), Sides(7), part.Number("taper", 0.15f), place, surface, tone);
        else if (part.Pairs("earth") is [var earth])
            mesh.Earth = earth;
        else if (!new FurnishingBuilder(mesh, part, place, surface, tone).TryAdd())
            throw part.Problem("names none of the solids in tools/pictures/README.md");
    }

    /// <summary>
    /// A number in the part's text wins over the one that the shape suggests.
    /// </summary>
    int Sides(int otherwise) => (int)part.Number("sides", otherwise);

    void Turn(List<Vector3> shape, float crease, float patternRadius) => mesh.Add(shape, place, surface, crease, tone, patternRadius);

    void AddBox()
    {
        var size = part.Vector("box");
        // The same radius rounds the upright edges and the rims; Shapes cuts it down where the box
        // is too narrow or too flat.
        mesh.Add(Shapes.Pulled(Shapes.RoundRectangle(size.X, size.Z, round), size.Y, round, part.Number("top", 1)), place, surface, crease, tone);
    }

    void AddPulled(Vector2[] outline, in Matrix4x4 at) =>
        mesh.Add(Shapes.Pulled(outline, part.Number("h", 0.1f), round, part.Number("top", 1)), at, surface, crease, tone);

    /// <summary>An outline as seen from the front, where the wall faces -x: to the right and up.</summary>
    void AddWall() => AddPulled(Array.ConvertAll(part.Pairs("wall"), p => new Vector2(-p.Y, -p.X)),
        Matrix4x4.CreateTranslation(0, -part.Number("h", 0.1f) / 2, 0) * Matrix4x4.CreateRotationZ(-MathF.PI / 2) * place);

    /// <summary>Radius, height and perhaps another radius above.</summary>
    void AddCylinder()
    {
        var size = part.Numbers("cyl");
        float low = size[0], height = size[1], high = size.Length > 2 ? size[2] : low;
        // Two rims of 0.45 of the height can't meet, and 0.6 of the radius leaves a flat disc at
        // either end.
        float rim = MathF.Min(round, MathF.Min(height * 0.45f, low * 0.6f)), highRim = MathF.Min(rim, high * 0.6f);
        // A whole number of planks or bricks around it.
        float patternRadius = MathF.Max(0.05f, MathF.Round((low + high) / 2 * MathF.Tau / 0.24f) * 0.24f / MathF.Tau);
        // The upper rim gets one point more than the lower and so looks rounder.
        Turn(Shapes.Turned([new(low - rim, 0), new(low, rim), new(high, height - highRim), new(high - highRim * 0.3f, height - highRim * 0.3f), new(high - highRim, height)], Sides(22)),
            crease, patternRadius);
    }

    void AddBall()
    {
        var radius = part.Vector("ball");
        // A radius of 0.1 gives 20 sides, and 0.2 or more gives 32. Doubling keeps the number
        // even, as Ball halves it to count its rings.
        int sides = mesh.IsFine ? Math.Clamp((int)(4 + 60 * MathF.Max(radius.X, radius.Z)) * 2, 8, 32) : 18;
        if (mesh.IsIndoors && MathF.Max(radius.X, radius.Z) < 0.05f)
            sides = 8;
        mesh.Add(Shapes.Ball(radius, Sides(sides)), place, surface, 80, tone);
    }

    void AddTube()
    {
        var radius = part.Numbers("r");
        // A single radius serves both ends; of several, the first and the last count.
        if (radius.Length == 0)
            radius = [0.03f];
        int sides = Sides(10);
        // Six sides meet at 60 degrees and are smoothed at 70. Beams get 30, which keeps their
        // edges and sharper bends crisp.
        mesh.Add(Shapes.Tube(part.Points("tube"), radius[0], radius[^1], sides, part.Number("flat", 1)), place, surface, sides < 6 ? 30 : 70, tone);
    }
}
