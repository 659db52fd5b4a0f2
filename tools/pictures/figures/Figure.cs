using System.Runtime.InteropServices;

namespace Cloverfold.Pictures;

/// <summary>An animated figure: a rig with joints, clothes and colours. At rest it faces the lower right, along -z.</summary>
sealed class Figure
{
    // The keys that describe a movement itself. All other keys name joints.
    static readonly HashSet<string> own = ["frames", "delay", "hop", "sides"];

    readonly Kits kits;
    readonly PartText text;
    readonly Look? look;

    public Figure(DataNode node, Kits kits)
    {
        this.kits = kits;
        text = new PartText(node);
        if (text.Text("person") is not { } person)
            return;
        look = new Look(person, kits, text);
        if (look.Figure != null)
            text = new PartText(look.Figure.MergedWith(node));
    }

    string Rig => text.Text("rig") ?? "person";

    /// <summary>Those of its rig, or of another one that it names.</summary>
    public DataNode Moves => kits.Moves(text.Text("moves") ?? Rig, text);

    /// <summary>Whether a movement or a shadow is drawn. All are, unless the figure lists some after `only`.</summary>
    public bool Wants(string picture) => text.Text("only") is not { } only || Array.IndexOf(only.Split(' '), picture) >= 0;

    /// <summary>The figure in a moment of a movement, 0 to 1, turned by so many degrees.</summary>
    public Mesh Pose(string name, float time, float degrees)
    {
        var move = Moves.Find(name) ?? throw text.Problem($"there is no movement '{name}'");
        var moveText = new PartText(move);
        float tall = text.Number("tall", 1), gait = name == "walk" ? text.Number("gait", 1) : 1;
        var pose = new Dictionary<string, Matrix4x4>();
        if (text.Find("pose") is { } stance)
            AddJoints(pose, stance, 0, 1, 0);
        AddJoints(pose, move, time, gait, moveText.Number("delay", 0.5f));
        TurnHead(pose, degrees);
        if (look != null)
            SetBuild(pose, text.Number("build", 1 + 1.6f * (look.Build - 1)));

        var stand = Matrix4x4.CreateScale(tall) * Matrix4x4.CreateRotationY(degrees * MathF.PI / 180);
        var mesh = new Mesh { IsFine = true };
        var builder = new ModelBuilder(kits, mesh) { Pose = pose, Stand = stand, Wear = Wear() };
        var palette = new Palette(kits);
        builder.Add(kits.Part(Rig, text), stand, (look == null ? palette : palette.With(look.Colors)).With(text.Find("colors")));
        Ground(mesh, moveText.Numbers("hop") is { Length: > 0 } hop ? new Curve(hop).At(time) * tall : 0);
        return mesh;
    }

    /// <summary>Broad people have arms as thin as others. Figures are small, so their builds differ more than those of portraits.</summary>
    static void SetBuild(Dictionary<string, Matrix4x4> pose, float width)
    {
        pose["build"] = Matrix4x4.CreateScale(width, 1, width);
        pose["sideL"] = pose["sideR"] = Matrix4x4.CreateTranslation(0.12f * (1 - width), 0, 0);
    }

    Dictionary<string, string> Wear()
    {
        var wear = look == null ? [] : new Dictionary<string, string>(look.Wear);
        foreach (var entry in text.Find("wear")?.Entries ?? [])
            wear[entry.Key!] = $"{wear.GetValueOrDefault(entry.Key!)} {entry.Value.Text}";
        return wear;
    }

    /// <summary>Joints named ...L move their right twins too, later by the delay.</summary>
    static void AddJoints(Dictionary<string, Matrix4x4> pose, DataNode move, float time, float strength, float delay)
    {
        foreach (var entry in move.Entries)
        {
            var joint = entry.Key!;
            if (own.Contains(joint))
                continue;
            var jointMove = new JointMove(entry.Value);
            Add(joint, time);
            if (joint.EndsWith('L') && move.Find(joint[..^1] + "R") == null)
                Add(joint[..^1] + "R", time + delay);

            void Add(string name, float at) => pose[name] = jointMove.At(at, strength) * pose.GetValueOrDefault(name, Matrix4x4.Identity);
        }
    }

    /// <summary>Heads turn a little towards the viewer. They turn less when seen from behind, or the eyes would stick out.</summary>
    void TurnHead(Dictionary<string, Matrix4x4> pose, float degrees)
    {
        var (sin, cos) = MathF.SinCos((45 - degrees) * MathF.PI / 180);
        float turn = new PartText(Moves).Number("look", 0) * sin * (cos > 0 ? 1 : 0.2f);
        pose["head"] = Matrix4x4.CreateRotationY(turn * MathF.PI / 180) * pose.GetValueOrDefault("head", Matrix4x4.Identity);
    }

    /// <summary>The lowest point always stands on the ground, which lifts and lowers the body by itself.</summary>
    static void Ground(Mesh mesh, float hop)
    {
        float lowest = float.MaxValue;
        foreach (var triangle in mesh.Triangles)
            lowest = MathF.Min(lowest, MathF.Min(triangle.A.Y, MathF.Min(triangle.B.Y, triangle.C.Y)));
        var lift = new Vector3(0, hop - lowest, 0);
        foreach (ref var triangle in CollectionsMarshal.AsSpan(mesh.Triangles))
            (triangle.A, triangle.B, triangle.C) = (triangle.A + lift, triangle.B + lift, triangle.C + lift);
    }
}
