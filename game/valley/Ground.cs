using System.ComponentModel;

namespace Vantor.Game;

/// <summary>
/// The ground of a scene, drawn from a plan: a letter for each cell, see <see cref="GroundKind"/>. The first line is the far end, the first
/// letter of each the left one. Beyond the plan its edges go on; without one all is meadow. The cells of the map learn from it where one can
/// walk and build.
/// </summary>
public sealed class Ground : SceneComponent
{
    /// <summary>Cells of a patch, drawn together or not at all.</summary>
    const int PatchSize = 12;

    [Stored] string plan = "";

    [Stored, Description("where the camera goes; nothing is laid beyond. Without one the ground reaches some 50 cells")]
    GameCameraBorder border;
    [Stored] Texture meadow, wild;

    string[] rows = [];

    public static Ground Instance { get; private set; }

    /// <summary>The ground of the cell whose lower corner is at a whole place of the world.</summary>
    public GroundKind this[int x, int z]
    {
        get
        {
            if (rows.Length == 0)
                return GroundKind.Meadow;
            var row = rows[Math.Clamp(rows.Length / 2 - 1 - z, 0, rows.Length - 1)];
            return (GroundKind)row[Math.Clamp(x + row.Length / 2, 0, row.Length - 1)];
        }
    }

    public GroundKind At(Vector3 point) => this[(int)MathF.Floor(point.X), (int)MathF.Floor(point.Z)];

    /// <summary>The share of the cells around a corner, some steps wide, that are of a kind.</summary>
    public float Share(GroundKind kind, int x, int z, int steps)
    {
        var count = 0;
        for (var i = -steps; i < steps; i++)
            for (var j = -steps; j < steps; j++)
                if (this[x + i, z + j] == kind)
                    count++;
        return count / (4f * steps * steps);
    }

    /// <summary>The lower corners of all cells that can come into view.</summary>
    public IEnumerable<Int2> SeenCells()
    {
        var reach = PatchReach;
        for (var x = -reach; x < reach; x++)
            for (var z = -reach; z < reach; z++)
                if (IsSeen(new(x + 0.5f, 0, z + 0.5f), 2))
                    yield return new(x, z);
    }

    protected override void WhenCreated()
    {
        Instance = this;
        rows = plan.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        Map.OnRegionsBake += TellMap;
        var material = GrassPatch.MakeMaterial(meadow, wild);
        Sprite[] path = Pieces("path"), water = Pieces("water");
        var reach = PatchReach;
        for (var x = -reach; x < reach; x += PatchSize)
            for (var z = -reach; z < reach; z += PatchSize)
            {
                if (!IsSeen(new(x + PatchSize / 2, 0, z + PatchSize / 2), PatchSize * 0.71f))
                    continue;
                var patch = new SceneObject("Patch") { IsStatic = true };
                patch.Transform.SetParent(Transform, false);
                patch.Transform.LocalPosition = new(x, 0, z);
                patch.Add<GrassPatch>().Lay(this, new(x, z), PatchSize, material);
                patch.Add<GroundPieces>().Lay(this, new(x, z), PatchSize, path, water);
            }
    }

    protected override void WhenDestroyed()
    {
        Map.OnRegionsBake -= TellMap;
        if (Instance == this)
            Instance = null;
    }

    /// <summary>From the middle to the edges of the outermost patches.</summary>
    int PatchReach => border == null ? 4 * PatchSize : ((int)(border.Size.Length() / 2) / PatchSize + 1) * PatchSize;

    bool IsSeen(Vector3 place, float reach)
    {
        if (border == null)
            return true;
        var away = Vector3.Abs(border.Transform.ToLocal(place));
        return away.X < border.Size.X / 2 + reach && away.Z < border.Size.Y / 2 + reach;
    }

    /// <summary>Numbered by the cells around a corner: see content/map/README.md.</summary>
    static Sprite[] Pieces(string kind)
    {
        var pieces = new Sprite[16];
        for (var i = 1; i < pieces.Length; i++)
            pieces[i] = AssetStore.Load<Sprite>($"map/ground/{kind}-{i}");
        return pieces;
    }

    void TellMap()
    {
        foreach (var node in Map.Instance)
            node.Tags = At(node.WorldPosition) switch
            {
                GroundKind.Water => Node.Tag.Blocked,
                GroundKind.Wild => Node.Tag.Border,
                GroundKind.Path => Node.Tag.Path,
                _ => Node.Tag.Normal,
            };
    }
}
