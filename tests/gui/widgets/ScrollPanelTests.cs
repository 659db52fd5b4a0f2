/*
 * Checks which cells the pooled scroll panels show, and where, for a list of whole numbers. Open
 * writes a small layout with cells of 100 by 100, fills the panel with 0 to count - 1 and returns
 * it. The tests then scroll the panel or change its data and compare the text from Shown, which
 * runs a frame and lists each number with the place of its cell. The expected places follow from
 * the cell size and the size of the view, 350 by 350 unless a test gives another.
 */
namespace Cloverfold.Tests;

public class ScrollPanelTests
{
    public class Row : PooledScrollPanelItem;

    /// <summary>
    /// The name of T goes into the layout as the component's name, so one template serves each kind
    /// of panel. The pivot has to fit the direction in the settings, such as top for Down.
    /// </summary>
    static T Open<T>(string settings, string pivot, int count, string view = "350 350") where T : PooledScrollPanel
    {
        StartServices();
        Content.Open("row.yaml", "rect: { size: 100 100 }\nRow: {}", "list.yaml", $$"""
            Canvas: {}
            children:
              View:
                rect: { size: {{view}} }
                ScrollView: { Content: View/Content }
                {{typeof(T).Name}}: { Scroller: View, ElementPrefab: row, {{settings}} }
                children:
                  Content: { rect: { anchor: {{pivot}}, size: 0 0 } }
            """);
        var panel = AssetStore.Load<SceneObject>("list").Clone(null, active: true).GetBelow<T>();
        Assert.Equal("", Content.Told);
        panel.Set(Numbers(count), true);
        return panel;
    }

    static List<int> Numbers(int count)
    {
        var numbers = new List<int>();
        for (var i = 0; i < count; i++)
            numbers.Add(i);
        return numbers;
    }

    /// <summary>The data in view, in order, each with the place of its cell: right and down from the view's upper left corner.</summary>
    static string Shown(PooledScrollPanel panel)
    {
        // The frame lets the panel place its cells after a change, so callers needn't run one
        // themselves.
        GameLoop.Frame(0.02f);
        var view = (RectTransform)panel.Transform;
        // Sorted by number, not by place. Add throws on a number that is already there, so two
        // cells in view with the same element fail the test.
        var shown = new SortedDictionary<int, string>();
        foreach (var row in panel.SceneObject.GetAllBelow<Row>())
        {
            var middle = view.ToLocal(row.Transform.Position);
            // Turns a centre measured from the middle of the view, with y up, into the cell's
            // upper left corner, with y down. A cell in the middle of a 350 wide view gets 0 + 175
            // - 50 = 125.
            var place = new Vector2(middle.X, -middle.Y) + view.Size / 2 - new Vector2(50);
            // A cell beside the view does no harm.
            if (Math.Min(place.X, place.Y) > -99)
                shown.Add((int)row.Data, $"{row.Data}@{place.X:0},{place.Y:0}");
        }
        return string.Join(" ", shown.Values);
    }

    /// <summary>
    /// A view of 350 has room for three whole cells and half of a fourth, so four of the ten are
    /// expected. Three columns take 300 and leave 25 on either side. Up and Left count from the far
    /// edge: the first cell is at 350 - 100 = 250, the fourth at -50.
    /// </summary>
    [PlayTest]
    [InlineData("Direction: Down", "top", "0@125,0 1@125,100 2@125,200 3@125,300")]
    [InlineData("Direction: Down, numColumns: 3", "top", "0@25,0 1@125,0 2@225,0 3@25,100 4@125,100 5@225,100 6@25,200 7@125,200 8@225,200 9@25,300")]
    [InlineData("Direction: Up", "bottom", "0@125,250 1@125,150 2@125,50 3@125,-50")]
    [InlineData("Direction: Right", "left", "0@0,125 1@100,125 2@200,125 3@300,125")]
    [InlineData("Direction: Left", "right", "0@250,125 1@150,125 2@50,125 3@-50,125")]
    public void Only_what_is_in_view_has_a_cell(string settings, string pivot, string shown) =>
        Assert.Equal(shown, Shown(Open<PooledScrollGridPanel>(settings, pivot, 10)));

    [PlayTest]
    [InlineData("Down", "top", "4@125,0 5@125,100 6@125,200 7@125,300")]
    [InlineData("Right", "left", "4@0,125 5@100,125 6@200,125 7@300,125")]
    public void It_scrolls_to_an_element_and_uses_its_cells_again(string direction, string pivot, string shown)
    {
        var panel = Open<PooledScrollPanel>($"Direction: {direction}", pivot, 5000);
        panel.ScrollTo(4);
        Assert.Equal(shown, Shown(panel));
        // With false, Find looks only among the elements that have a cell now; with true it also
        // gets a cell for one far away.
        Assert.Null(panel.Find<int>(number => number == 4900, false));
        Assert.Equal(4900, panel.Find<int>(number => number == 4900, true).Data);
        panel.ScrollTo(4);
        Assert.Equal(shown, Shown(panel));
        // After visits to 4 and 4900 and back there are still fewer than eight cells for 5000
        // elements.
        Assert.True(panel.SceneObject.GetAllBelow<Row>(true).Count < 8);
        // Scrolling to the last element stops at the end of the content.
        panel.ScrollTo(4999);
        // The last cell ends at the edge of the view, 350 - 100 = 250, and doesn't go to the start
        // as element 4 did. It stands last in the text because Shown sorts by number.
        Assert.EndsWith(direction == "Down" ? "4999@125,250" : "4999@250,125", Shown(panel));
    }

    [PlayTest]
    public void It_follows_changes_of_its_data()
    {
        var panel = Open<PooledScrollPanel>("Direction: Down", "top", 6);
        panel.Remove(1);
        Assert.Equal("0@125,0 2@125,100 3@125,200 4@125,300", Shown(panel));
        var cell = panel.Find<int>(number => number == 3, false);
        panel.Replace([3, 7, 0, 2, 5, 4]);
        // Listed by number, but placed in the order of the new data: 3, 7, 0, 2 from the top.
        Assert.Equal("0@125,200 2@125,300 3@125,0 7@125,100", Shown(panel));
        // Number 3 moves from 200 to 0 and keeps the very same cell object.
        Assert.Same(cell, panel.Find<int>(number => number == 3, false));
        panel.Replace([7, 8]);
        panel.Add(9);
        Assert.Equal("7@125,0 8@125,100 9@125,200", Shown(panel));
        // Hiding the panel empties its data, so it must be set again before the next use.
        panel.SceneObject.SetActive(false);
        Assert.Empty(panel.GetDataList());
    }

    [PlayTest]
    public void Little_content_stands_in_the_middle()
    {
        // Two cells take 200 of 350, which leaves 75 above and below. There is nothing to scroll,
        // so the scroller is off until nine cells need 900.
        var panel = Open<PooledScrollPanel>("Direction: Down, CenterOnSmallContent: true", "top", 2);
        Assert.Equal("0@125,75 1@125,175", Shown(panel));
        Assert.False(panel.Scroller.Enabled);
        panel.Set(Numbers(9), true);
        Assert.True(panel.Scroller.Enabled);
    }

    [PlayTest]
    public void Cells_may_come_one_by_one()
    {
        var panel = Open<PooledScrollPanel>("Direction: Down, ShowTimeout: 0.1", "top", 6);
        var counts = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            GameLoop.Frame(0.1f);
            counts.Add(panel.SceneObject.GetAllBelow<Row>().Count);
        }
        // One more cell comes with each 0.1 seconds until the four that fit in the view are there;
        // the other two elements get none.
        Assert.Equal([1, 2, 3, 4, 4], counts);
    }

    [PlayTest]
    public void Shelves_scroll_together()
    {
        // Eleven elements on two shelves are split 6 and 5, so the second shelf begins with 6.
        // With thirteen the first holds 7 and the second begins with 7. The view is 250 wide and
        // shows three cells of each.
        var panel = Open<RowPooledScrollPanel>("Direction: Right, numColumns: 2", "left", 11, "250 200");
        Assert.Equal("0@0,0 1@100,0 2@200,0 6@0,100 7@100,100 8@200,100", Shown(panel));
        // Two more make both shelves longer: the second one begins with another element.
        panel.Add(11);
        panel.Add(12);
        Assert.Equal("0@0,0 1@100,0 2@200,0 7@0,100 8@100,100 9@200,100", Shown(panel));
    }
}
