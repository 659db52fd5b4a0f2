/*
 * Turns a tree of part descriptions into triangles. Add walks the entries, AddRepeated works out a
 * matrix for each copy, and AddOne either hands the copy to SolidBuilder or goes back into Add for
 * worn, shared or grouped parts, with place, palette and tone carried down. The mirroring flag,
 * the copy counter and Wear are shared by the whole recursion, so nested calls see what an outer
 * part has set. Copies also consume the mesh's random numbers in order, so the order of entries
 * affects the look.
 */
namespace Cloverfold.Pictures;

/// <summary>Builds a mesh from parts: places them, repeats them and opens shared ones.</summary>
sealed class ModelBuilder(Kits kits, Mesh mesh)
{
    bool isMirrored;
    /// <summary>
    /// Counts calls of AddOne, nested ones included. Add compares it before and after a part,
    /// because a part without copies never had its remaining properties read and can't be checked
    /// for unread ones.
    /// </summary>
    int count;

    /// <summary>How a figure holds itself: a turn for each joint.</summary>
    public Dictionary<string, Matrix4x4> Pose { get; init; } = [];

    /// <summary>What a figure wears: shared parts for each slot.</summary>
    public Dictionary<string, string> Wear { get; set; } = [];

    /// <summary>How the whole figure stands.</summary>
    public Matrix4x4 Stand { get; init; } = Matrix4x4.Identity;

    public void Add(DataNode parts, in Matrix4x4 parent, Palette palette, float tone = 1)
    {
        foreach (var entry in parts.Entries)
        {
            var part = new PartText(entry.Value);
            int before = count;
            AddRepeated(part, parent, palette, tone);
            if (part.Has("pair") && (!isMirrored || mesh.IsIndoors))
            {
                // The mirror is applied just before the parent, so a part at x = 0.3 gets its twin
                // at x = -0.3 of the same parent. The twin draws its own random variations.
                // Outdoors, a pair inside a mirrored copy is not doubled again.
                isMirrored = true;
                AddRepeated(part, Matrix4x4.CreateScale(-1, 1, 1) * parent, palette, tone);
                isMirrored = false;
            }
            // Random skipping may have left out every copy.
            if (count > before)
                part.ExpectAllRead();
        }
    }

    void AddRepeated(PartText part, in Matrix4x4 parent, Palette palette, float tone)
    {
        var own = OwnPlace(part);
        var at = part.Vector("at");
        var step = part.Vector("step");
        bool isRow = part.Numbers("n").Length == 1;
        var copies = isRow ? new Vector3(part.Number("n", 1), 1, 1) : part.Vector("n", Vector3.One);
        int ring = (int)part.Number("ring", 1);
        float arc = part.Number("arc", 360), rise = part.Number("rise", 0), jitter = part.Number("jitter", 0), spin = part.Number("spin", 0);
        float vary = part.Number("vary", 0), toneVary = part.Number("tone", 0), skip = part.Number("skip", 0), turn = part.Number("rot", 0) - (part.Text("face") == "right" ? 90 : 0);
        for (int x = 0; x < copies.X; x++)
            for (int y = 0; y < copies.Y; y++)
                for (int z = 0; z < copies.Z; z++)
                    for (int i = 0; i < ring; i++)
                    {
                        // Testing skip first means that parts without it draw no random number
                        // here.
                        if (skip > 0 && mesh.Random.NextSingle() < skip)
                            continue;
                        // Rows and grids lie around their place, stacks stand on it.
                        var shift = isRow ? step * (x - (copies.X - 1) / 2) : step * new Vector3(x - (copies.X - 1) / 2, y, z - (copies.Z - 1) / 2);
                        shift += new Vector3(mesh.Between(-jitter, jitter), i * rise, mesh.Between(-jitter, jitter));
                        // The leftmost matrix acts first: size, tilt and own turn, then the move,
                        // then the turn around the parent's axis. The distance of the moved part
                        // from that axis is therefore the radius of the ring. Four copies over 360
                        // degrees stand at 0, 90, 180 and 270; over 180 degrees they end at 135,
                        // short of the full arc.
                        var place = Matrix4x4.CreateScale(1 + mesh.Between(-vary, vary)) * own * Turn(turn + mesh.Between(-spin, spin))
                            * Matrix4x4.CreateTranslation(at + shift) * Turn(i * arc / ring) * parent;
                        AddOne(part, place, palette, tone * (1 + mesh.Between(-toneVary, toneVary)));
                    }
    }

    /// <summary>Size and tilt. It tilts about z, then about x.</summary>
    static Matrix4x4 OwnPlace(PartText part)
    {
        var tilt = part.Numbers("tilt");
        float aboutX = tilt.Length > 0 ? tilt[0] : 0, aboutZ = tilt.Length > 1 ? tilt[1] : 0;
        // Scaling comes first, so it follows the part's own axes and not the tilted ones.
        return Matrix4x4.CreateScale(part.Vector("scale", Vector3.One)) * Matrix4x4.CreateRotationZ(aboutZ * MathF.PI / 180) * Matrix4x4.CreateRotationX(aboutX * MathF.PI / 180);
    }

    static Matrix4x4 Turn(float degrees) => Matrix4x4.CreateRotationY(degrees * MathF.PI / 180);

    void AddOne(PartText part, Matrix4x4 place, Palette palette, float tone)
    {
        count++;
        if (part.Has("hang"))
        {
            // Baskets and canes stay upright, however the arm turns.
            var upright = Stand;
            // Only the position is kept; tilt, size and mirroring gathered on the way down are
            // dropped.
            upright.Translation = place.Translation;
            place = upright;
        }
        // The pose acts before the place, so a joint turns about the part's own origin and
        // everything nested in it follows. If several copies share a joint name, the last one sets
        // its position.
        if (SideOf(part.Text("joint")) is { } joint)
        {
            if (Pose.TryGetValue(joint, out var turn))
                place = turn * place;
            mesh.Joints[joint] = place.Translation;
        }
        // A slot takes precedence over use and group, and adds nothing when Wear has no entry for
        // it. One entry may name several parts, separated by spaces.
        if (SideOf(part.Text("slot")) is { } slot)
            foreach (var worn in Wear.GetValueOrDefault(slot, "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Add(kits.Part(worn, part), place, palette, tone);
        else if (part.Text("use") is { } shared)
        {
            // A person's clothes apply only within this shared part; Wear is put back afterwards,
            // so that the next parts are dressed as before.
            var before = Wear;
            if (part.Text("person") is { } person)
            {
                var look = new Look(person, kits, part);
                (Wear, palette) = (look.Wear, palette.With(look.Colors));
            }
            Add(kits.Part(shared, part), place, palette.With(part.Find("set")), tone);
            Wear = before;
        }
        else if (part.Find("group") is { } group)
            Add(group, place, palette.With(part.Find("set")), tone);
        else
            new SolidBuilder(mesh, part, place, palette, tone).Add();
    }

    /// <summary>The mirrored copy of a pair has right joints for the left ones.</summary>
    string? SideOf(string? name) => isMirrored && name != null && name.EndsWith('L') ? name[..^1] + "R" : name;
}
