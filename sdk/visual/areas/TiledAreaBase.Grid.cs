namespace Vantor.SDK;

public partial class TiledAreaBase
{
    static readonly GridElement[] emptyElement = [new(), new()];
    static readonly GridElement[] centerElement = [new() { Pattern = PatternType.Center }, new() { Pattern = PatternType.Center }];

    /// <summary>The cells of the last build that are on the grid.</summary>
    readonly List<int> cells = [];

    /// <summary>The cells as the last build was given them.</summary>
    protected IReadOnlyList<ITile> currentList;

    int width, depth, layers = 1;
    GridElement[] grid;
    Vector3 startPosition;

    public bool IsInitialized => grid != null;

    /// <summary>Makes an empty grid of that many columns and rows around a point.</summary>
    public void UpdateGrid(Vector3 _center, int _width, int _depth)
    {
        (width, depth, layers) = (_width, _depth, BackgroundAsSubmesh ? 2 : 1);
        grid = new GridElement[_width * _depth * layers];
        Array.Fill(grid, new());
        cells.Clear();
        currentList = null;
        startPosition = _center - new Vector3(0.5f * _width + 0.5f, 0, 0.5f * _depth + 0.5f);
    }

    public void FreeGrid() => grid = null;

    public static int GetNodeIndex(ITile _node) => _node.NodeInGridIndex;

    /// <summary>Sets the picture of one layer of a cell. Does nothing if there is no such picture.</summary>
    public void ApplyToNode(ITile _node, PatternType _type, int _depth)
    {
        if (_node != null && IsOnGrid(GetNodeIndex(_node)) && (uint)_depth < (uint)layers)
            grid[GetNodeIndex(_node) * layers + _depth].Pattern = _type;
    }

    /// <summary>The layers of a cell that must be on the grid.</summary>
    public Span<GridElement> Get(int _x, int _y) => grid.AsSpan((_x + _y * width) * layers, layers);

    /// <summary>Returns the layers of a cell, or placeholder layers for a cell outside the grid.</summary>
    public ReadOnlySpan<GridElement> GetSafe(int _x, int _y) =>
        (uint)_x < (uint)width && (uint)_y < (uint)depth ? Get(_x, _y) : EmptyOutsideBorders ? emptyElement : centerElement;

    bool IsOnGrid(int index) => grid != null && (uint)index < (uint)(width * depth);

    void ClearCells()
    {
        foreach (var cell in cells)
            Array.Fill(grid, new(), cell * layers, layers);
        cells.Clear();
    }

    /// <summary>One layer of a cell.</summary>
    public struct GridElement()
    {
        public PatternType Pattern = PatternType.Empty;

        /// <summary>How many cells it covers, towards lower columns and rows.</summary>
        public int XScale = 1, YScale = 1;

        /// <summary>An element that is covered by another one. An isolated cell is also Empty, but has a picture.</summary>
        internal static GridElement Covered => new() { XScale = 0, YScale = 0 };

        /// <summary>Gives it another picture, which covers one cell.</summary>
        public void Reset(PatternType _type) => this = new() { Pattern = _type };
    }
}
