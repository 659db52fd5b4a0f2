/*
 * Tests the cells of a carousel and its scroller apart from each other. Words and Word form a
 * small carousel of texts: Show and MoveTo pass their arguments to the base class, and Seen reads
 * back which texts are in view and where, so that a test compares plain strings. The scroller gets
 * hand-made pointer events and frames of a chosen length instead.
 */
namespace Cloverfold.Tests;

public class CarouselTests
{
    [PlayTest]
    public void Few_cells_show_the_items_around_the_position()
    {
        var carousel = new SceneObject("carousel").Add<Words>();
        carousel.Show("a", "b", "c", "d", "e", "f", "g", "h");
        // A place is 0.5 + (index - position) * 0.25, and places from 0 to 1 are in view. At
        // position 0, c has 0.5 + 2 * 0.25 = 1, and d would be outside.
        Assert.Equal("a 0.5, b 0.75, c 1", carousel.Seen);
        carousel.MoveTo(3.5f);
        Assert.Equal("c 0.125, d 0.375, e 0.625, f 0.875", carousel.Seen);
        carousel.Loop = true;
        carousel.MoveTo(-1);
        Assert.Equal("f 0, g 0.25, h 0.5, a 0.75, b 1", carousel.Seen);
        // Five places with 0.25 between them fit from 0 to 1, both ends included, so five cells
        // serve eight items.
        Assert.Equal(5, carousel.Transform.ChildCount);

        // Cells that are out of view get the new items, too.
        carousel.Loop = false;
        carousel.MoveTo(2);
        carousel.MoveTo(0);
        carousel.Show("A", "B", "C", "D", "E");
        carousel.MoveTo(2);
        Assert.Equal("A 0, B 0.25, C 0.5, D 0.75, E 1", carousel.Seen);
        carousel.Show();
        Assert.Equal("", carousel.Seen);
    }

    [PlayTest]
    public void The_scroller_rests_on_an_item_and_goes_the_shorter_way_round()
    {
        new SceneObject("canvas").Add<Canvas>();
        var scroller = new SceneObject("scroller").Add<CarouselScroller>();
        scroller.ItemCount = 5;
        var selected = new List<int>();
        scroller.SelectionChanged += selected.Add;

        var press = new PointerEvent(new(500, 300));
        scroller.OnPotentialDrag(press);
        // In a slow frame, a swipe begins and ends at once.
        GameLoop.Frame(0.1f);
        (press.Position, press.Delta) = (new(440, 300), new(-60, 0));
        scroller.OnBeginDrag(press);
        scroller.OnDrag(press);
        // Here 60 pixels to the left are 0.3 of an item. Item 0 is nearer, yet the swipe must
        // carry on to item 1.
        Assert.Equal(0.3, scroller.Position, 0.001);
        scroller.OnEndDrag(press);
        for (int i = 0; i < 50; i++)
            GameLoop.Frame(0.02f);
        Assert.Equal(1, scroller.Position);

        scroller.Loop = true;
        scroller.ScrollTo(4, 0.35f);
        for (int i = 0; i < 20; i++)
            GameLoop.Frame(0.02f);
        // From 1, item 4 is three steps ahead but two steps back through 0. The position stays at
        // -1 and is not wrapped to 4.
        Assert.Equal(-1, scroller.Position);
        Assert.Equal([1, 4], selected);

        // Its list has changed, and put it elsewhere.
        scroller.Position = 0;
        scroller.ScrollTo(4, 0.35f);
        // The event comes without a frame in between, and comes again although 4 was also the last
        // selection.
        Assert.Equal([1, 4, 4], selected);
    }

    class Word : CarouselCell<string, object>
    {
        public string Text;
        public float Place;
        public override void UpdateContent(string item) => Text = item;
        public override void UpdatePosition(float position) => Place = position;
    }

    class Words : Carousel<string, object>
    {
        readonly SceneObject cell = new("cell", typeof(Word));

        public Words() => (CellInterval, Center) = (0.25f, 0.5f);
        protected override SceneObject CellPrefab => cell;
        public void Show(params string[] items) => UpdateContents(items);
        public void MoveTo(float position) => UpdatePosition(position);

        public string Seen
        {
            get
            {
                var cells = SceneObject.GetAllBelow<Word>();
                // Cells are reused, so their order in the tree need not be their order on the
                // screen.
                cells.Sort(static (a, b) => a.Place.CompareTo(b.Place));
                return string.Join(", ", cells.ConvertAll(static word => $"{word.Text} {word.Place}"));
            }
        }
    }
}
