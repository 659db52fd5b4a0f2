namespace Vantor.Game;

/// <summary>Shows the cells under the thing that the player moves: green where it may stand, red where not.</summary>
public sealed class Footprint : Painter
{
    static readonly Vector3[] corners = [new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f)];

    [Stored] Color free = new(0.45f, 0.9f, 0.3f, 0.55f), taken = new(0.95f, 0.3f, 0.2f, 0.55f);

    readonly List<Vector3> cells = [];
    Color color;

    public override Bounds Bounds => cells.Count == 0 ? default : new(cells[0], new(12, 1, 12));

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Map.OnDragCellProgress += Show;
        Map.OnDragFinalize += Hide;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Map.OnDragCellProgress -= Show;
        Map.OnDragFinalize -= Hide;
    }

    protected override void Draw(DrawList list)
    {
        if (cells.Count == 0 || !list.Use(null, SharedMaterial, Block))
            return;
        var shade = list.Shade(color);
        foreach (var cell in cells)
        {
            var room = list.AddQuads(1);
            for (var i = 0; i < 4; i++)
                room[i] = new(cell + corners[i] * 0.94f, shade, default);
        }
    }

    void Show(IMapObject thing, IList<Node> nodes, bool isAllowed)
    {
        cells.Clear();
        foreach (var node in nodes)
            cells.Add(node.WorldPosition);
        color = isAllowed ? free : taken;
        Drawing.Touch();
    }

    void Hide(IMapObject thing)
    {
        cells.Clear();
        Drawing.Touch();
    }
}
