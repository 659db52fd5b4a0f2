namespace Vantor.Engine;

/// <summary>Places children in cells of one size.</summary>
public sealed class GridLayout : LayoutBase
{
    [field: Stored] public Vector2 CellSize { get; set => Change(ref field, value); } = new(100, 100);
    [field: Stored] public Vector2 Spacing { get; set => Change(ref field, value); }
    [field: Stored, Description("fills a column before the next one, instead of row after row")]
    public bool ColumnsFirst { get; set => Change(ref field, value); }
    [field: Stored, Description("the corner where the first cell lies")]
    public Anchor StartCorner { get; set => Change(ref field, value); } = Anchor.TopLeft;
    [field: Stored, Description("a fixed number of columns; 0 = as many as fit, or as the fixed number of rows needs")]
    public int Columns { get; set => Change(ref field, value); }
    [field: Stored, Description("a fixed number of rows; 0 = as many as the cells need")]
    public int Rows { get; set => Change(ref field, value); }

    public override void InputHorizontal()
    {
        base.InputHorizontal();
        // An empty column takes no room.
        int preferred = Columns > 0 ? Math.Min(Columns, Children.Count) : Rows > 0 ? Lines(Rows) : (int)MathF.Ceiling(MathF.Sqrt(Children.Count));
        SetInput(LengthOf(Columns > 0 || Rows > 0 ? preferred : 1, 0), LengthOf(preferred, 0), -1, 0);
    }

    public override void InputVertical()
    {
        float length = LengthOf(Rows > 0 && Columns == 0 ? Rows : Lines(ColumnCount()), 1);
        SetInput(length, length, -1, 1);
    }

    // Cells are placed on both axes at once, so nothing is placed until the height is known too.
    public override void SetLayoutHorizontal()
    {
        foreach (RectTransform child in Children)
            PlaceChild(child, 0, 0, CellSize.X);
    }

    public override void SetLayoutVertical()
    {
        int columns = ColumnCount(), rows = Rows > 0 && Columns == 0 ? Rows : Lines(columns);
        int perLine = Math.Max(1, ColumnsFirst ? rows : columns);
        int usedLines = Lines(perLine), used = Math.Min(perLine, Children.Count);
        Vector2 corner = StartCorner.Point(), step = CellSize + Spacing;
        Vector2 cells = ColumnsFirst ? new(usedLines, used) : new(used, usedLines);
        Vector2 start = new(StartOffset(0, cells.X * step.X - Spacing.X), StartOffset(1, cells.Y * step.Y - Spacing.Y));
        for (int i = 0; i < Children.Count; i++)
        {
            Vector2 cell = ColumnsFirst ? new(i / perLine, i % perLine) : new(i % perLine, i / perLine);
            if (corner.X > 0.5f)
                cell.X = cells.X - 1 - cell.X;
            if (corner.Y < 0.5f)
                cell.Y = cells.Y - 1 - cell.Y;
            PlaceChild(Children[i], 0, start.X + cell.X * step.X, CellSize.X);
            PlaceChild(Children[i], 1, start.Y + cell.Y * step.Y, CellSize.Y);
        }
    }

    int ColumnCount()
    {
        if (Columns > 0)
            return Columns;
        if (Rows > 0)
            return Lines(Rows);
        float inner = Area.Size.X - Padding.Along(0) + Spacing.X + 0.001f;
        return Math.Max(1, (int)(inner / Math.Max(1, CellSize.X + Spacing.X)));
    }

    int Lines(int perLine) => (Children.Count + perLine - 1) / perLine;

    float LengthOf(int cells, int axis) => Padding.Along(axis) + Math.Max(0, cells * (CellSize[axis] + Spacing[axis]) - Spacing[axis]);
}
