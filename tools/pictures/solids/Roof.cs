/*
 * Reads the size, shape and surfaces of a roof from its part and adds the finished roof to the
 * mesh, all within the constructor. Each kind of roof lays out its slopes as four corners, the
 * upper edge first, and hands them to RoofCover. Boards, ridge caps and gables are then placed
 * along the same corners. OnSlope gives them the curve of the flare, so the fields for flare and
 * sag have to be set before anything is built.
 */
namespace Cloverfold.Pictures;

/// <summary>Builds roofs over the rectangle of their eaves, overhang included. The ridge runs along z.</summary>
sealed class Roof
{
    readonly Mesh mesh;
    readonly Matrix4x4 place;
    readonly PartText part;
    readonly RoofCover cover;
    /// <summary>
    /// A trimSurface of -1 means no boards. Without a cap of its own, capSurface equals surface,
    /// which AddCone takes as a sign to leave out its ridges.
    /// </summary>
    readonly int surface, capSurface, trimSurface;
    /// <summary>
    /// Here across and along are half the size, measured from the middle to the eaves.
    /// </summary>
    readonly float across, along, height, sag, trimWidth, ridgeRadius;
    float flare;

    public Roof(Mesh mesh, PartText part, Matrix4x4 place, Palette palette, int surface)
    {
        (this.mesh, this.part, this.place, this.surface) = (mesh, part, place, surface);
        if (part.Numbers("size") is not [var x, var z])
            throw part.Problem("a roof needs its size along x and z");
        (across, along) = (x / 2, z / 2);
        (height, flare, sag) = (part.Number("h", 1), part.Number("flare", 0.05f), part.Number("sag", 0.04f));
        var kind = part.Text("cover") ?? "tiles";
        cover = new RoofCover(mesh, place, surface, kind, part.Number("tile", 1));
        trimSurface = part.Has("trim") ? palette.AddSurface(mesh, part, "trim") : -1;
        trimWidth = part.Number("trimw", 0.05f);
        capSurface = part.Has("cap") ? palette.AddSurface(mesh, part, "cap") : surface;
        ridgeRadius = part.Number("ridge", kind == "thatch" ? 0.12f : 0.062f);
        switch (part.Text("roof"))
        {
            case "shed": AddShed(); break;
            case "cone": AddCone((int)part.Number("sides", 8)); break;
            case "hip": AddHip(part.Number("hip", 0.8f)); break;
            case "gambrel": AddSaddle([new(0, 1), new(0.58f, 0.68f), new(1, 0)], palette); break;
            case "barrel": AddSaddle(Arch(), palette); break;
            case "gable": AddSaddle([new(0, 1), new(1, 0)], palette); break;
            default: throw part.Problem($"'{part.Text("roof")}' is no roof: use gable, gambrel, barrel, hip, cone or shed");
        }
    }

    /// <summary>
    /// A quarter circle from the ridge (0, 1) to the eave (1, 0) in steps of 18°. As its profile
    /// has more than two points, AddSaddle drops the flare.
    /// </summary>
    static Vector2[] Arch()
    {
        var arch = new Vector2[6];
        for (int i = 0; i < arch.Length; i++)
            arch[i] = new Vector2(MathF.Sin(i * MathF.PI / 10), MathF.Cos(i * MathF.PI / 10));
        return arch;
    }

    /// <summary>One slope, down towards -x.</summary>
    void AddShed()
    {
        Vector3 backStart = new(across, height, -along), backEnd = new(across, height, along), frontStart = new(-across, 0, -along), frontEnd = new(-across, 0, along);
        cover.Add(backStart, backEnd, frontStart, frontEnd, flare, 0);
        AddTrim(backStart, frontStart);
        AddTrim(backEnd, frontEnd);
    }

    void AddCone(int sides)
    {
        var top = new Vector3(0, height, 0);
        for (int i = 0; i < sides; i++)
        {
            // Each panel's upper edge lies 2% of the way out, so that it has some width instead of
            // ending in a single point.
            Vector3 a = Eave(i), b = Eave(i + 1);
            cover.Add(top + a * 0.02f, top + b * 0.02f, a, b, flare, 0);
            if (capSurface != surface)
                AddRidge(top, a, ridgeRadius * 0.6f, isSlope: true);
        }

        Vector3 Eave(int i)
        {
            // Half a step of turn lets flat sides face the axes. With 4 sides the corners lie at
            // 45° and so on, at 0.71 of across and along.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / sides);
            return new Vector3(across * sin, 0, along * cos);
        }
    }

    void AddHip(float steepness)
    {
        // A greater hip makes a shorter ridge. A size of 2 × 4 with 0.8 gives half = 2 - 1 × 0.8 =
        // 1.2; the lower limit keeps the two ends from meeting or crossing.
        float half = MathF.Max(0.02f, along - across * steepness);
        Vector3 a = new(0, height, -half), b = new(0, height, half);
        Vector3[] eaves = [new(across, 0, -along), new(across, 0, along), new(-across, 0, along), new(-across, 0, -along)];
        cover.Add(a, b, eaves[0], eaves[1], flare, 0);
        cover.Add(b, a, eaves[2], eaves[3], flare, 0);
        // The slopes at the ends are triangles, given an upper edge 0.01 wide.
        cover.Add(b, b - new Vector3(0.01f, 0, 0), eaves[1], eaves[2], flare, 0);
        cover.Add(a, a + new Vector3(0.01f, 0, 0), eaves[3], eaves[0], flare, 0);
        if (half > 0.05f)
            AddRidge(a, b, ridgeRadius);
        // Corners 0 and 3 lie at -z and belong to the ridge's end a, the other two to b.
        for (int i = 0; i < 4; i++)
            AddRidge(i is 0 or 3 ? a : b, eaves[i], ridgeRadius, isSlope: true);
    }

    /// <summary>Two slopes with walls below their ends; the profile runs from the ridge to the eave.</summary>
    void AddSaddle(Vector2[] profile, Palette palette)
    {
        // A bent profile carries its own curve; a flare would bend each of its pieces once more.
        if (profile.Length > 2)
            flare = 0;
        foreach (int side in (int[])[-1, 1])
        {
            // From here only the edges of the far slope are seen: with an overhang they stick out like wings.
            bool isFar = Vector3.Dot(Vector3.TransformNormal(new Vector3(side, 0, 0), place), Light.View) < 0;
            for (int i = 0; i + 1 < profile.Length; i++)
            {
                var (upper, lower) = (profile[i], profile[i + 1]);
                // Only the lowest piece is shortened. For a gable, the far eave moves from (1, 0)
                // to (0.88, 0.12), up along the same slope.
                if (isFar && i + 2 == profile.Length)
                    lower = Vector2.Lerp(upper, lower, part.Number("far", 0.88f));
                Vector3 a = At(upper, -1), b = At(upper, 1), c = At(lower, -1), d = At(lower, 1);
                // Only the piece at the ridge sags, together with the caps that AddRidge lays
                // there.
                cover.Add(a, b, c, d, flare, i == 0 ? sag : 0);
                AddTrim(a, c);
                AddTrim(b, d);
            }
            Vector3 At(Vector2 point, int end) => new(side * across * point.X, height * point.Y, end * along);
        }
        AddRidge(new Vector3(0, height, -along - 0.02f), new Vector3(0, height, along + 0.02f), ridgeRadius);
        if (part.Has("gable"))
            AddGables(profile, palette.AddSurface(mesh, part, "gable"));
    }

    void AddGables(Vector2[] profile, int gableSurface)
    {
        // The gable is a little lower than the roof, so that it stays below the cover.
        const float share = 0.93f;
        float inset = part.Number("inset", 0.16f);
        var half = new List<Vector2>();
        if (profile.Length > 2)
            foreach (var point in profile)
                half.Add(new Vector2(point.X * across * 0.9f, point.Y * height * share));
        else
        {
            // It follows the slope down to the wall below.
            for (int i = 0; i < 5; i++)
            {
                // Points from 0 to 0.88 of the way down follow the flare. The last is then
                // repeated at height 0, which gives the gable an upright side.
                var point = OnSlope(new Vector3(0, height, 0), new Vector3(across, 0, 0), i * 0.22f);
                half.Add(new Vector2(point.X, point.Y * share));
            }
            half.Add(half[^1] with { Y = 0 });
        }
        var outline = new List<Vector2>(half);
        // The mirrored half runs back up and leaves out point 0, which lies on the middle line and
        // would otherwise appear twice.
        for (int i = half.Count - 1; i > 0; i--)
            outline.Add(half[i] with { X = -half[i].X });
        mesh.BeginPart();
        // One solid reaches through the whole roof, so its two ends form both gables, each set in
        // by inset.
        float length = 2 * (along - inset);
        // Pulled up from the ground as an outline of (-y, -x), then laid along the ridge.
        mesh.Add(Shapes.Pulled([.. outline.ConvertAll(p => new Vector2(-p.Y, -p.X))], length, 0.005f),
            Matrix4x4.CreateTranslation(0, -length / 2, 0) * Matrix4x4.CreateRotationZ(-MathF.PI / 2) * Matrix4x4.CreateRotationY(MathF.PI / 2) * place, gableSurface, 40);
    }

    Vector3 OnSlope(Vector3 top, Vector3 bottom, float down)
    {
        var point = Vector3.Lerp(top, bottom, down);
        // The dip is greatest halfway and zero at both ends, which makes the slope steeper at the
        // top and flatter at the eave. With a height of 1 and a flare of 0.05, the middle lies at
        // 0.45 instead of 0.5.
        point.Y -= flare * MathF.Sin(down * MathF.PI) * (top.Y - bottom.Y);
        return point;
    }

    /// <summary>A board along the edge of a slope.</summary>
    void AddTrim(Vector3 top, Vector3 bottom)
    {
        if (trimSurface < 0)
            return;
        // Seven points are enough to follow the flare, and the small lift sets the board higher
        // than the slope's edge.
        var points = new Vector3[7];
        for (int i = 0; i < points.Length; i++)
            points[i] = OnSlope(top, bottom, i / 6f) + new Vector3(0, trimWidth * 0.3f, 0);
        mesh.BeginPart();
        mesh.Add(Shapes.Tube(points, trimWidth * 1.25f, trimWidth * 1.25f, 4, 0.75f), place, trimSurface, 30);
    }

    /// <summary>Round caps, each reaching over the next.</summary>
    void AddRidge(Vector3 from, Vector3 to, float radius, bool isSlope = false)
    {
        mesh.BeginPart();
        // A cap is about 3.2 radii long, stretched to fill the length exactly: 4 at a radius of
        // 0.062 gives 20 caps. There are at least two.
        int count = Math.Max(2, (int)MathF.Round((to - from).Length() / (radius * 3.2f)));
        for (int i = 0; i < count; i++)
            mesh.Add(Shapes.Tube([At(i), At(i + 0.12f), At(i + 0.95f), At(i + 1.05f)], radius * 1.06f, radius * 0.9f), place, capSurface, 60, 1.04f + mesh.Between(-0.07f, 0.07f));

        Vector3 At(float cap)
        {
            float share = cap / count;
            // On a slope, from has to be the upper end, as OnSlope expects. A level ridge hangs in
            // a parabola instead, lowest in the middle by the whole sag, since 4 × 0.5 × 0.5 = 1.
            var point = isSlope ? OnSlope(from, to, share) : Vector3.Lerp(from, to, share) - new Vector3(0, sag * 4 * share * (1 - share), 0);
            return point + new Vector3(0, radius * 0.35f, 0);
        }
    }
}
