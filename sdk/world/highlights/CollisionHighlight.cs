namespace Vantor.SDK;

/// <summary>
/// Highlights the cells below the object that the player moves, with one colour for free cells and another for the rest. Its mesh of 10 × 10 cells is
/// built once, and only colours and texture coordinates change. The texture has four quadrants: the upper left one is a rounded corner cell, the one
/// beside it a normal cell, and the one below it a single cell.
/// </summary>
[Needs(typeof(MeshPainter))]
public class CollisionHighlight : SceneComponent
{
    const int GridSize = 10;

    /// <summary>Cells to spare around the footprint.</summary>
    const int DepthBonusZone = 2;

    // For the corners of a cell: near left, near right, far left, far right.
    static readonly Vector2[] UVPattern00 = [new(0.5f, 0.5f), new(0, 0.5f), new(0.5f, 1), new(0, 1)];
    static readonly Vector2[] UVPattern13 = [new(0.5f, 1), new(0.5f, 0.5f), new(0, 1), new(0, 0.5f)];
    static readonly Vector2[] UVPattern14 = [new(0, 0.5f), new(0, 1), new(0.5f, 0.5f), new(0.5f, 1)];
    static readonly Vector2[] UVPattern15 = [new(0, 1), new(0.5f, 1), new(0, 0.5f), new(0.5f, 0.5f)];
    static readonly Vector2[] UVPattern01 = [new(0.5f, 0), new(0, 0), new(0.5f, 0.5f), new(0, 0.5f)];
    static readonly Vector2[] UVPattern05 = [new(1, 0.5f), new(0.5f, 0.5f), new(1, 1), new(0.5f, 1)];

    [Stored] Color normalColor = Color.White, collisionColor = Color.Red;
    [Stored, Description("the colour of the ring of cells around the footprint")] Color bonusColor = Color.Yellow;

    [Stored, Description("the fraction of a fade per second")]
    float lerpColorSpeed = 2;

    // One for each cell.
    readonly Color[] currentColors = new Color[GridSize * GridSize], targetColors = new Color[GridSize * GridSize];
    readonly Color32[] vertexColors = new Color32[GridSize * GridSize * 4];
    readonly Vector2[] uvs = new Vector2[GridSize * GridSize * 4];

    Mesh mesh;
    MeshPainter rnd;
    Coroutine animationRoutine;

    /// <summary>Shows the cells of an object.</summary>
    /// <param name="bonusNodes">With a ring around them.</param>
    public void Show(IMapObject mapObject, bool bonusNodes = false) =>
        Show(mapObject, [.. Map.Instance.GetNodesInArea(Map.GetBoundingBox(mapObject))], bonusNodes);

    public void ShowCollisions(IMapObject mapObject, IList<Node> nodes, bool allowed, bool bonusNodes) => Show(mapObject, nodes, bonusNodes);

    public void HideCollisions() => Hide();

    public void Hide()
    {
        Array.Clear(targetColors);
        this.StopCoroutine(ref animationRoutine);
        if (IsActiveAndEnabled)
            animationRoutine = StartCoroutine(LerpColorsRoutine(false));
        else
            Array.Clear(currentColors);
    }

    protected override void WhenCreated()
    {
        rnd = SceneObject.Get<MeshPainter>();
        rnd.Mesh = mesh = MakeMesh();
        // The first frame that shows it comes before the first colours are worked out.
        mesh.Colors = vertexColors;
        rnd.Enabled = false;
        Map.OnDragCellProgress += OnDragCellProgress;
        Map.OnDragFinalize += OnDragFinalize;
    }

    protected override void WhenDestroyed()
    {
        Map.OnDragCellProgress -= OnDragCellProgress;
        Map.OnDragFinalize -= OnDragFinalize;
        DestroyNow(mesh);
    }

    void OnDragCellProgress(IMapObject draggedObject, IList<Node> nodes, bool allowed) => Show(draggedObject, nodes, false);

    void OnDragFinalize(IMapObject obj) => Hide();

    void Show(IMapObject mapObject, IList<Node> nodes, bool bonusNodes)
    {
        var bounds = Map.GetBoundingBox(mapObject);
        int width = Maths.ToInt(bounds.Size.X), depth = Maths.ToInt(bounds.Size.Z);
        if (nodes.Count != width * depth)
        {
            Hide();
            return;
        }
        Transform.Position = new(bounds.Min.X - DepthBonusZone + 0.5f, Transform.Position.Y, bounds.Min.Z - DepthBonusZone + 0.5f);
        for (var i = 0; i < targetColors.Length; i++)
        {
            int x = i % GridSize - DepthBonusZone, z = i / GridSize - DepthBonusZone;
            Vector2[] pattern = UVPattern05;
            var color = default(Color);
            if (x >= 0 && x < width && z >= 0 && z < depth)
            {
                // The map gives the cells of an area from the last to the first.
                var node = nodes[(width - 1 - x) * depth + (depth - 1 - z)];
                color = Map.NodeIsAvailable(mapObject, node) ? normalColor : collisionColor;
                if (!bonusNodes)
                    pattern = width * depth == 1 ? UVPattern01 : Corner(x, z, 0, width - 1, 0, depth - 1);
            }
            else if (bonusNodes && x < width + DepthBonusZone && z < depth + DepthBonusZone)
            {
                int right = width + DepthBonusZone - 1, far = depth + DepthBonusZone - 1;
                if ((x != -DepthBonusZone && x != right) || (z != -DepthBonusZone && z != far))
                    color = bonusColor;
                pattern = RingCorner(x, z, right, far);
            }
            targetColors[i] = color;
            pattern.CopyTo(uvs, i * 4);
        }
        mesh.UV = uvs;
        this.StartCoroutine(LerpColorsRoutine(true), ref animationRoutine);
    }

    static Vector2[] Corner(int x, int z, int left, int right, int near, int far) =>
        x == left && z == near ? UVPattern15 : x == right && z == far ? UVPattern00
        : x == right && z == near ? UVPattern14 : x == left && z == far ? UVPattern13 : UVPattern05;

    /// <summary>The ring has its corners cut off: two cells at each are rounded.</summary>
    static Vector2[] RingCorner(int x, int z, int right, int far)
    {
        const int left = -DepthBonusZone, near = -DepthBonusZone;
        bool Is(int cutX, int cutZ, int inX, int inZ) => (x == cutX && z == cutZ + inZ) || (x == cutX + inX && z == cutZ);
        return Is(left, near, 1, 1) ? UVPattern00 : Is(right, near, -1, 1) ? UVPattern13
            : Is(left, far, 1, -1) ? UVPattern14 : Is(right, far, -1, -1) ? UVPattern15 : UVPattern05;
    }

    IEnumerator LerpColorsRoutine(bool isVisible)
    {
        rnd.Enabled = true;
        yield return null;
        for (float t = 0; t < 1;)
        {
            t = MathF.Min(t + FrameTime.Delta * lerpColorSpeed, 1);
            LerpColors(Easing.easeInOutSine(0, 1, t));
            yield return null;
        }
        rnd.Enabled = isVisible;
        animationRoutine = null;
    }

    void LerpColors(float progress)
    {
        for (var i = 0; i < currentColors.Length; i++)
        {
            currentColors[i] = Color.Lerp(currentColors[i], targetColors[i], progress);
            vertexColors.AsSpan(i * 4, 4).Fill(currentColors[i]);
        }
        mesh.Colors = vertexColors;
    }

    static Mesh MakeMesh()
    {
        var vertices = new Vector3[GridSize * GridSize * 4];
        var triangles = new List<int>();
        for (var i = 0; i < vertices.Length; i += 4)
        {
            int column = i / 4 % GridSize, row = i / 4 / GridSize;
            for (var corner = 0; corner < 4; corner++)
                vertices[i + corner] = new(column + corner % 2 - 0.5f, 0, row + corner / 2 - 0.5f);
            triangles.AddRange([i, i + 2, i + 1, i + 2, i + 3, i + 1]);
        }
        var mesh = new Mesh { ObjectName = "Placement", Vertices = vertices };
        mesh.SetTriangles(triangles);
        mesh.RecalculateBounds();
        return mesh;
    }
}
