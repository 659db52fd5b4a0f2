namespace Cloverfold.Tests;

public class TiledAreaTests
{
    record Tile(int NodeInGridIndex) : TiledAreaBase.ITile;

    public class SampleArea : TiledAreaBase;

    const string Tiles = "tiles: { Parts: { Center: 0 0 1 1, Border0: 0 0 1 1, Corner0: 0 0 1 1, InvCorner0: 0 0 1 1, 5: 0 0 1 1, 7: 0 0 1 1, Empty: 0 0 1 1, Background: 0 0 1 1 } }";

    static SampleArea Load(string fields = "")
    {
        Content.Open("area.yaml", $"SampleArea: {{ {Tiles}, {fields} }}\n");
        var area = AssetStore.Load<SceneObject>("area").Clone(null).Get<SampleArea>();
        Assert.Equal("", Content.Told);
        area.UpdateGrid(new(0.5f, 0, 0.5f), 8, 8);
        return area;
    }

    /// <summary>The cells of a drawing whose first line is the highest row.</summary>
    static List<Tile> Cells(string map)
    {
        var rows = map.Split('/');
        var cells = new List<Tile>();
        for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < rows[0].Length; x++)
                if (rows[rows.Length - 1 - y][x] == '#')
                    cells.Add(new(x + 1 + (y + 1) * 8));
        return cells;
    }

    [PlayTest]
    [InlineData("#", "", 1)]
    [InlineData("##/##", "", 4)]
    [InlineData("####/####/####/####", "", 9)]
    [InlineData("####/####/####/####", "OptimizeCenter: Tiled, OptimizeSides: Tiled", 16)]
    [InlineData("####/####/####/####", "BackgroundAsSubmesh: true", 10)]
    [InlineData("######", "", 6)]
    [InlineData("###../###../#####/#####", "", 12)]
    public void An_area_is_covered_by_few_pictures(string map, string fields, int quads)
    {
        var area = Load(fields);
        var cells = Cells(map);
        area.Apply(cells);
        var mesh = area.Filter.Mesh;
        Assert.Equal(quads * 4, mesh.Vertices.Length);

        // Each cell exactly once, whatever was merged.
        var covered = 0f;
        var triangles = mesh.GetTriangles();
        for (var i = 0; i < triangles.Length; i += 3)
        {
            Vector3 a = mesh.Vertices[triangles[i]], b = mesh.Vertices[triangles[i + 1]], c = mesh.Vertices[triangles[i + 2]];
            covered += Vector3.Cross(b - a, c - a).Y / 2;
        }
        Assert.Equal(cells.Count, Math.Abs(covered), 0.001f);
        Assert.Equal(new Vector3(-3, 0, -3), mesh.Bounds.Min);
    }

    [PlayTest]
    public void A_changed_area_fades_into_its_new_form()
    {
        var area = Load("DoAnimate: true");
        var cells = Cells("##");
        area.ApplySoft(cells);
        Play.Frames(10);
        var first = area.Filter.Mesh;
        Assert.Equal(8, first.Vertices.Length);

        // The caller may go on with its list.
        cells.Clear();
        cells.AddRange(Cells("#"));
        area.ApplySoft(cells);
        Assert.Same(first, area.Filter.Mesh);
        Play.Wait(0.25f);
        Assert.Equal(4, area.Filter.Mesh.Vertices.Length);
        Assert.True(area.Filter.Block.TryGet(Material.PropertyId("_Color"), out Vector4 color));
        Assert.InRange(color.W, 0.2f, 0.8f);
        Play.Wait(0.5f);
        Assert.True(first == null);
        Assert.Null(area.Filter.Block);
    }
}
