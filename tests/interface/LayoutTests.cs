/*
 * Tests how rows, columns, grids and size fitters place and size their children. Make builds bare
 * rectangles, a test adds the layout components, and a frame or Layout.RebuildNow lets them take
 * effect. PlaceOf and Places then turn the result into text with the origin at the parent's lower
 * left corner, so that one string describes a whole layout.
 */
namespace Cloverfold.Tests;

public class LayoutTests
{
    static RectTransform Make(string name, RectTransform parent, float width, float height)
    {
        var rect = (RectTransform)new SceneObject(name, typeof(RectTransform)).Transform;
        if (parent != null)
            rect.SetParent(parent, false);
        rect.SizeDelta = new(width, height);
        return rect;
    }

    /// <summary>Left, bottom, width and height inside the parent, from its lower left corner.</summary>
    static string PlaceOf(RectTransform child)
    {
        var parent = (RectTransform)child.Parent;
        // LocalPosition runs from the parent's pivot to the child's, so the child's Rect.Min leads
        // to its corner and the parent's Rect.Min moves the origin. For a child 200 wide at 50 in
        // a parent 300 wide, both with central pivots: 50 - 100 + 150 = 100.
        var min = new Vector2(child.LocalPosition.X, child.LocalPosition.Y) + child.Rect.Min - parent.Rect.Min;
        return $"{min.X} {min.Y} {child.Size.X} {child.Size.Y}";
    }

    static string Places(RectTransform parent)
    {
        var places = new List<string>();
        for (int i = 0; i < parent.ChildCount; i++)
            places.Add(PlaceOf((RectTransform)parent.Child(i)));
        return string.Join(", ", places);
    }

    [PlayTest]
    public void A_new_cell_gets_its_width_a_frame_later_or_at_once_when_asked()
    {
        var row = Make("row", null, 300, 50);
        row.SceneObject.Add<RowLayout>();
        var cell = Make("cell", row, 0, 50);
        cell.SceneObject.Add<LayoutItem>().flexibleWidth = 1;
        // Adding a child only marks the row for a later rebuild, so the size is still the old one
        // here.
        Assert.Equal(0, cell.Size.X);
        GameLoop.Frame(0.02f);
        Assert.Equal(300, cell.Size.X);

        var second = Make("second", row, 0, 50);
        second.SceneObject.Add<LayoutItem>().flexibleWidth = 2;
        Layout.RebuildNow(row);
        // The cells have no width of their own, so the 300 are shared 1 to 2 by their flexible
        // widths.
        Assert.Equal("0 0 100 50, 100 0 200 50", Places(row));

        cell.SceneObject.SetActive(false);
        second.MoveToFirst();
        GameLoop.Frame(0.02f);
        // An inactive cell takes no share, so the second one gets the full 300.
        Assert.Equal("0 0 300 50", PlaceOf(second));

        cell.SceneObject.SetActive(true);
        GameLoop.Frame(0.02f);
        second.SceneObject.Get<LayoutItem>().IgnoreLayout = true;
        GameLoop.Frame(0.02f);
        Assert.Equal("0 0 300 50", PlaceOf(cell));
    }

    [PlayTest]
    [InlineData("row", "175 0 40 20, 225 0 30 30, 265 0 30 60")]
    [InlineData("column", "130 90 40 20, 135 110 30 30, 135 140 30 60")]
    [InlineData("expanded row", "25 100 40 0, 115 100 30 0, 195 100 30 0")]
    [InlineData("grid", "60 160 50 40, 0 160 50 40, 60 110 50 40")]
    [InlineData("grid by columns", "100 100 50 40, 100 60 50 40, 150 100 50 40")]
    public void Layouts_place_their_children(string kind, string places)
    {
        var parent = Make("parent", null, 300, 200);
        Make("a", parent, 40, 20);
        Make("b", parent, 30, 30);
        Make("c", parent, 30, 60);
        if (kind.EndsWith("row"))
        {
            var row = parent.SceneObject.Add<RowLayout>();
            // The last cell ends at 300 - 5 = 295, and the three widths with two gaps take 120, so
            // the first starts at 175. In the expanded row 250 remain beside the padding: the
            // spare 150 gives each child a slot 50 wider than itself, and it stands in the middle,
            // 25 from the slot's edge.
            if (kind == "row")
                (row.Spacing, row.Padding, row.ChildAlignment) = (10, new(5, 0, 5, 0), Anchor.BottomRight);
            else
                (row.ExpandWidth, row.ControlHeight, row.Padding, row.ChildAlignment) = (true, true, new(0, 0, 50, 0), Anchor.Center);
        }
        else if (kind == "column")
        {
            // Reversed puts the last child on top: c takes 140 to 200, b 110 to 140 and a 90 to
            // 110.
            var column = parent.SceneObject.Add<ColumnLayout>();
            (column.ChildAlignment, column.Reversed) = (Anchor.Top, true);
        }
        else
        {
            var grid = parent.SceneObject.Add<GridLayout>();
            grid.CellSize = new(50, 40);
            // The first grid fills from the right, so a is at 50 + 10 = 60 and b at 0. The second
            // fills columns of two and centres a block of 100 by 80, whose lower left corner is at
            // 100, 60.
            if (kind == "grid")
                (grid.Spacing, grid.Columns, grid.StartCorner) = (new(10, 10), 2, Anchor.TopRight);
            else
                (grid.Rows, grid.ColumnsFirst, grid.ChildAlignment) = (2, true, Anchor.Center);
        }
        GameLoop.Frame(0.02f);
        Assert.Equal(places, Places(parent));
    }

    [PlayTest]
    public void Lists_in_lists_grow_with_their_content_in_one_frame()
    {
        var outer = Make("outer", null, 200, 0);
        outer.SceneObject.Add<ColumnLayout>().Spacing = 5;
        outer.SceneObject.Add<SizeFitter>().Height = true;
        for (int i = 0; i < 2; i++)
        {
            var inner = Make("inner", outer, 200, 0);
            inner.SceneObject.Add<ColumnLayout>();
            inner.SceneObject.Add<SizeFitter>().Height = true;
            for (int k = 0; k <= i; k++)
                Make("row", inner, 100, 30);
        }
        GameLoop.Frame(0.02f);
        // The inner lists are 30 and 60 high, and with the gap of 5 the outer one is 95. One frame
        // must be enough, so inner heights have to be settled before the outer list uses them.
        Assert.Equal((95, "0 65 200 30, 0 0 200 60"), (outer.Size.Y, Places(outer)));

        ((RectTransform)outer.Child(0).Child(0)).SizeDelta = new(100, 50);
        GameLoop.Frame(0.02f);
        Assert.Equal((115, "0 65 200 50, 0 0 200 60"), (outer.Size.Y, Places(outer)));
    }
}
