/*
 * Tests a scroll view by dragging its content and by moving it from code. Make builds a view onto
 * content 1000 long, and Drag sends it the pointer events of one gesture in the order press,
 * begin, movements, release, with frames in between. The tests then let frames pass and look at
 * the content's place, the view's speed and, for nested views, which of the two has moved.
 */
namespace Cloverfold.Tests;

public class ScrollViewTests
{
    readonly Canvas canvas = new SceneObject("canvas").Add<Canvas>();

    /// <summary>A window onto ten elements of 100, at the top.</summary>
    ScrollView Make(Transform parent, bool horizontal, float size)
    {
        var area = (RectTransform)new SceneObject("view", typeof(RectTransform)).Transform;
        area.SetParent(parent, false);
        area.SizeDelta = new(size, size);
        var content = (RectTransform)new SceneObject("content", typeof(RectTransform)).Transform;
        content.SetParent(area, false);
        // With anchors and pivot in the upper left corner, an anchored position of zero is the
        // start of the list. Scrolling down makes y grow, scrolling right makes x shrink.
        content.AnchorMin = content.AnchorMax = content.Pivot = new(0, 1);
        content.SizeDelta = horizontal ? new(1000, size) : new(size, 1000);
        var view = area.SceneObject.Add<ScrollView>();
        (view.Content, view.Horizontal, view.Vertical) = (content, horizontal, !horizontal);
        return view;
    }

    /// <summary>Drags for a tenth of a second, as the pointer's events do: the last movement and the release come in the same frame.</summary>
    static void Drag(ScrollView view, Vector2 way, int frames)
    {
        var press = new PointerEvent(new(640, 360)) { DragTarget = view.SceneObject, Delta = way / frames };
        view.OnPotentialDrag(press);
        for (int i = 0; i <= frames; i++)
        {
            press.Position = press.PressPosition + way * i / frames;
            if (i == 1)
                view.OnBeginDrag(press);
            // The target is read anew for each event, since a view may hand the drag to the one
            // around it when it begins.
            if (i > 0)
                press.DragTarget.Get<ScrollView>().OnDrag(press);
            // There is no frame after the last movement, so the release has to find the speed
            // without one. With one frame, begin, movement and release all fall together.
            if (i < frames)
                GameLoop.Frame(0.1f / frames);
        }
        press.DragTarget.Get<ScrollView>().OnEndDrag(press);
    }

    [PlayTest]
    public void Position_is_read_from_and_written_to_the_contents_place()
    {
        var view = Make(canvas.Transform, false, 350);
        var told = new List<Vector2>();
        view.Moved += told.Add;
        Assert.Equal(1, view.NormalizedPosition.Y, 0.0001);
        view.Content.AnchoredPosition = new(0, 650);
        // The content can move 1000 - 350 = 650, so y 650 is the lower end with 0, and half of the
        // way is 325.
        Assert.Equal(0, view.NormalizedPosition.Y, 0.0001);
        view.NormalizedPosition = new(0, 0.5f);
        Assert.Equal(325, view.Content.AnchoredPosition.Y, 0.01);
        GameLoop.Frame(0.02f);
        GameLoop.Frame(0.02f);
        // Three places within one frame are told as a single movement, with the last one, and a
        // second frame at rest tells nothing.
        Assert.Equal(0.5, Assert.Single(told).Y, 0.0001);
    }

    [PlayTest]
    [InlineData(1)]
    [InlineData(5)]
    public void Glides_on_until_code_moves_it_and_springs_back_from_its_end(int frames)
    {
        var view = Make(canvas.Transform, false, 350);
        Drag(view, new(30, 160), frames);
        // The view scrolls vertically only, so the 30 to the side are dropped. The full 160 count,
        // including what was covered before the drag began.
        Assert.Equal(new Vector2(0, 160), view.Content.AnchoredPosition);
        for (int i = 0; i < 20; i++)
            GameLoop.Frame(0.02f);
        Assert.InRange(view.Content.AnchoredPosition.Y, 250, 650);
        Assert.True(view.Velocity.Y > 0);
        // The first press only stops the gliding content and must not count as a click. The second
        // finds it at rest and remains a click.
        foreach (var isClick in new[] { false, true })
        {
            var press = new PointerEvent(default) { Eligible = true };
            view.OnPotentialDrag(press);
            Assert.Equal(isClick, press.Eligible);
        }
        view.Velocity = new(0, 200);
        view.Content.AnchoredPosition = new(0, 100);
        GameLoop.Frame(0.02f);
        // Moving the content from code ends the glide: the speed set just before is dropped, and
        // the content stays where it was put.
        Assert.Equal((default, new Vector2(0, 100)), (view.Velocity, view.Content.AnchoredPosition));

        Drag(view, new(0, -300), 5);
        // From 100, a drag of -300 would lead to -200, but the content yields less and less beyond
        // its end.
        Assert.InRange(view.Content.AnchoredPosition.Y, -139, -50);
        // A press while the content springs back must not leave it beyond the end.
        view.OnPotentialDrag(new(default));
        for (int i = 0; i < 100; i++)
            GameLoop.Frame(0.02f);
        Assert.Equal(default, view.Velocity);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 0.001);

        // Nor may it stay there without speed, as after the player has held it still.
        view.Inertia = false;
        Drag(view, new(0, -300), 5);
        for (int i = 0; i < 100; i++)
            GameLoop.Frame(0.02f);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 0.001);

        view.Enabled = false;
        Drag(view, new(0, 200), 5);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 0.001);
    }

    [PlayTest]
    public void A_list_in_a_list_leaves_the_other_direction_to_the_outer_one()
    {
        var outer = Make(canvas.Transform, false, 350);
        var inner = Make(outer.Content, true, 300);
        Drag(inner, new(10, 200), 5);
        Assert.True(outer.Content.AnchoredPosition.Y > 100);
        // The way decides who scrolls: 200 down against 10 across goes to the outer view, and the
        // reverse stays with the inner one.
        Assert.Equal(default, inner.Content.AnchoredPosition);
        Drag(inner, new(-200, 10), 5);
        Assert.True(inner.Content.AnchoredPosition.X < -100);
    }
}
