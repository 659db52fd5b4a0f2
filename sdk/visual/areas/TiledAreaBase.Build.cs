/*
 * Turns a list of tiles into one mesh, in steps that Apply runs through within its call and
 * ApplySoft runs as a coroutine. Build marks the listed cells in the grid, FindType chooses each
 * picture from the missing neighbours, MergeLeft and MergeDown join equal cells into rectangles,
 * and AddQuads passes what remains to a Draft. UpdateGrid must have made the grid before. The list
 * of cells outlives the build, so that the next one can reset those entries.
 */
namespace Vantor.SDK;

public partial class TiledAreaBase
{
    bool DoMerge => OptimizeCenter != OptimizationType.Tiled || OptimizeSides != OptimizationType.Tiled || BackgroundAsSubmesh;

    /// <summary>Builds the mesh in steps, which may be spread over several frames.</summary>
    IEnumerator Build(IReadOnlyList<ITile> nodes)
    {
        yield return null;
        if (grid == null)
            yield break;
        ClearCells();
        currentList = nodes;
        foreach (var node in nodes)
            if (IsOnGrid(GetNodeIndex(node)))
                cells.Add(GetNodeIndex(node));
        // Whole runs of cells merge only when the cells are in grid order.
        cells.Sort();
        // All listed cells must stop being Empty before the first call of FindType, which takes
        // Empty neighbours for gaps.
        foreach (var cell in cells)
        {
            grid[cell * layers].Reset(PatternType.Center);
            if (layers > 1)
                grid[cell * layers + 1].Reset(PatternType.Background);
        }
        yield return null;
        // A lone cell gets 15, which is Empty, while this loop still runs. That changes no other
        // result: a cell diagonal to it lacks a side neighbour as well, so FindType returns before
        // it looks at diagonals.
        foreach (var cell in cells)
            grid[cell * layers].Pattern = FindType(cell % width, cell / width);
        if (DoMerge)
        {
            yield return null;
            // Rows are joined completely first, because MergeDown compares finished widths. In
            // ascending order each cell takes over the run to its left, so three equal cells end
            // with the widths 0, 0 and 3.
            foreach (var cell in cells)
                MergeLeft(cell % width, cell / width);
            yield return null;
            foreach (var cell in cells)
                MergeDown(cell % width, cell / width);
        }
        yield return null;
        var draft = new Draft(layers, cells.Count);
        for (var i = cells.Count - 1; i >= 0; i--)
            for (var layer = layers - 1; layer >= 0; layer--)
                AddQuads(draft, cells[i], layer);
        yield return null;
        var mesh = draft.MakeMesh();
        MeshCalculated(mesh);
        SwitchMeshes(mesh);
    }

    PatternType FindType(int x, int y)
    {
        // The sum is the number of the PatternType: gaps on the right and below give 1 + 2 = 3,
        // which is Corner0.
        var type = (IsGap(x + 1, y) ? 1 : 0) + (IsGap(x, y - 1) ? 2 : 0) + (IsGap(x - 1, y) ? 4 : 0) + (IsGap(x, y + 1) ? 8 : 0);
        if (type != 0)
            return (PatternType)type;
        // Here all four sides are occupied. The first missing diagonal decides, so a cell that
        // lacks both lower ones gets InvCorner270.
        return IsEmpty(x - 1, y - 1) ? PatternType.InvCorner270
            : IsEmpty(x + 1, y - 1) ? PatternType.InvCorner180
            : IsEmpty(x + 1, y + 1) ? PatternType.InvCorner90
            : IsEmpty(x - 1, y + 1) ? PatternType.InvCorner0 : PatternType.Center;
    }

    /// <summary>Every side on the border of the grid is an edge of the area.</summary>
    bool IsGap(int x, int y) => (uint)x >= (uint)width || (uint)y >= (uint)depth || Get(x, y)[0].Pattern == PatternType.Empty;

    bool IsEmpty(int x, int y) => GetSafe(x, y)[0].Pattern == PatternType.Empty;

    void MergeLeft(int x, int y)
    {
        for (var layer = layers - 1; layer >= 0 && x > 0; layer--)
        {
            ref var own = ref Get(x, y)[layer];
            ref var next = ref Get(x - 1, y)[layer];
            if (next.Pattern != own.Pattern || !CanMerge(own.Pattern, PatternType.Border90, PatternType.Border270))
                continue;
            own.XScale += next.XScale;
            // Width 0 keeps AddQuads from drawing it, and the pattern Empty keeps it out of later
            // merges.
            next = GridElement.Covered;
        }
    }

    void MergeDown(int x, int y)
    {
        for (var layer = layers - 1; layer >= 0 && y > 0; layer--)
        {
            ref var own = ref Get(x, y)[layer];
            ref var next = ref Get(x, y - 1)[layer];
            // Runs of different widths stay apart, because together they form no rectangle.
            if (next.Pattern != own.Pattern || next.XScale != own.XScale || !CanMerge(own.Pattern, PatternType.Border0, PatternType.Border180))
                continue;
            own.YScale += next.YScale;
            next = GridElement.Covered;
        }
    }

    /// <summary>
    /// Borders join just along their own direction, for which the caller passes the two fitting
    /// sides; corners never join.
    /// </summary>
    bool CanMerge(PatternType type, PatternType side, PatternType otherSide) =>
        type == PatternType.Background || (type == PatternType.Center && OptimizeCenter != OptimizationType.Tiled)
        || ((type == side || type == otherSide) && OptimizeSides != OptimizationType.Tiled);

    void AddQuads(Draft draft, int cell, int layer)
    {
        var element = grid[cell * layers + layer];
        if (element.XScale == 0 || patterns.Get((int)element.Pattern) is not { } pattern || !pattern.IsInitialized())
            return;
        int countX = 1, countY = 1;
        var repeat = Vector2.One;
        switch (element.Pattern)
        {
            case PatternType.Center when OptimizeCenter == OptimizationType.OptimizedRepeat:
            case PatternType.Background:
                repeat = new(element.XScale, element.YScale);
                break;
            case PatternType.Border0 or PatternType.Border180:
                Divide(pattern, element.YScale, ref countY, ref repeat);
                break;
            case PatternType.Border90 or PatternType.Border270:
                Divide(pattern, element.XScale, ref countX, ref repeat);
                break;
        }
        // The upper right corner of the element, which extends from there to lower columns and
        // rows. Width 3 at column 5 reaches from startPosition.X + 3 to + 6, which is columns 3 to
        // 5.
        var corner = startPosition + new Vector3(cell % width + 1, 0, cell / width + 1);
        // The pieces share the length evenly: a border of 5 cells in 2 pieces gives 2.5 each.
        var size = new Vector3((float)element.XScale / countX, 0, (float)element.YScale / countY);
        for (var i = countX - 1; i >= 0; i--)
            for (var j = countY - 1; j >= 0; j--)
                draft.AddQuad(layer, pattern, corner - size * new Vector3(i + 0.5f, 0, j + 0.5f), size, repeat);
    }

    /// <summary>A long border is several pictures, or one that repeats.</summary>
    void Divide(Pattern pattern, int length, ref int count, ref Vector2 repeat)
    {
        // Tiling 0.5 over 6 cells gives 3 pieces. At least one must remain, as AddQuads divides by
        // the count.
        if (OptimizeSides == OptimizationType.OptimizedTiled)
            count = Math.Max(1, Maths.ToInt(pattern.Tiling * length));
        else if (OptimizeSides == OptimizationType.OptimizedRepeat)
            repeat.X = Maths.ToInt(length / pattern.Ratio);
    }

    /// <summary>A mesh under construction, with one submesh for each layer.</summary>
    sealed class Draft
    {
        readonly List<Vector3> vertices;
        readonly List<Vector2> uv;
        readonly List<int>[] triangles;

        public Draft(int layers, int cells)
        {
            vertices = new(cells * layers * 4);
            uv = new(cells * layers * 4);
            triangles = new List<int>[layers];
            for (var i = 0; i < layers; i++)
                triangles[i] = new(cells * 6);
        }

        public void AddQuad(int layer, Pattern pattern, Vector3 middle, Vector3 size, Vector2 repeat)
        {
            var first = vertices.Count;
            for (var i = 3; i >= 0; i--)
            {
                vertices.Add(middle + size * pattern.Vertex[i]);
                uv.Add(pattern.UVs[i] * repeat);
            }
            // The corners were added from 3 down to 0, so first is corner 3. Both triangles share
            // the edge between corners 1 and 2 and have the same winding.
            triangles[layer].AddRange([first, first + 2, first + 1, first + 2, first + 3, first + 1]);
        }

        public Mesh MakeMesh()
        {
            var mesh = new Mesh { PartCount = triangles.Length };
            mesh.SetVertices(vertices);
            mesh.SetUV(uv);
            for (var i = 0; i < triangles.Length; i++)
                mesh.SetTriangles(triangles[i], i);
            mesh.RecalculateBounds();
            return mesh;
        }
    }
}
