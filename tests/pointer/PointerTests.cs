/*
 * Checks how the movements and buttons of a pointer become notices such as Down, Drag, Click and
 * Enter. The constructor sets up one camera object with the hub and the guard, and a button that
 * is both in front of the list and its child, so that notices can pass from one to the other. Hear
 * writes the notices an object receives into the shared list, Point moves the pointer and plays
 * one frame, and Heard returns what was written and empties the list. The order in the expected
 * texts is the order of delivery.
 */
namespace Cloverfold.Tests;

public class PointerTests
{
    readonly List<string> heard = [];
    readonly SceneObject button, list;

    /// <summary>A unit of the world is a pixel: a list of 200 × 200 around the middle, a button of 100 × 100 on it.</summary>
    public PointerTests()
    {
        var camera = new SceneObject("Camera", typeof(Camera), typeof(ColliderPicker), typeof(PointerHub), typeof(PressGuard));
        camera.Transform.Position = new(640, 360, -10);
        (camera.Get<Camera>().Orthographic, camera.Get<Camera>().Size) = (true, 360);
        list = Make("list", 200, 0);
        button = Make("button", 100, -1);
        button.Transform.SetParent(list.Transform, true);
        WindowLoop.Frame(0.02f);
    }

    SceneObject Make(string name, float size, float z)
    {
        var made = new SceneObject(name, typeof(HitBox));
        made.Get<HitBox>().Size = new(size, size, 0);
        made.Transform.Position = new(640, 360, z);
        return made;
    }

    /// <summary>
    /// Adds a new trigger at each call, so an object can have several. The star stands for a notice
    /// that came while a drag was under way.
    /// </summary>
    void Hear(SceneObject who, params PointerNotice[] notices)
    {
        var trigger = who.Add<PointerTrigger>();
        foreach (var notice in notices)
            trigger.Add(notice, e => heard.Add($"{who.ObjectName} {notice}{(e.Dragging ? "*" : "")}"));
    }

    /// <summary>
    /// Takes coordinates from the middle of the window: the button reaches 50 to each side, the
    /// list 100.
    /// </summary>
    static void Point(float x, float y, bool held)
    {
        Pointer.Simulate(new(640 + x, 360 + y), held);
        WindowLoop.Frame(0.02f);
    }

    string Heard()
    {
        string all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    static readonly PointerNotice[] press = [PointerNotice.Down, PointerNotice.Up, PointerNotice.Click];
    static readonly PointerNotice[] drag = [PointerNotice.BeginDrag, PointerNotice.Drag, PointerNotice.EndDrag];

    [PlayTest]
    public void A_press_that_hardly_moves_is_a_click_and_one_that_moves_far_a_drag()
    {
        Hear(button, [.. press, .. drag]);
        Point(0, 0, true);
        // Three pixels are still within what a click allows; the 30 further down are not.
        Point(3, 0, true);
        Point(3, 0, false);
        Assert.Equal("button Down, button Up, button Click", Heard());

        Point(0, 0, true);
        Point(30, 0, true);
        Point(500, 0, true);
        Point(0, 0, false);
        // The click is marked as the end of a drag, so that handlers can ignore it.
        Assert.Equal("button Down, button BeginDrag, button Drag*, button Drag*, button Drag*, button Up*, button Click*, button EndDrag*", Heard());
    }

    [PlayTest]
    public void A_click_that_was_on_its_way_does_not_reach_what_has_taken_the_place_of_its_target()
    {
        Hear(button, PointerNotice.Click);
        // The cases are: a press that began before the change, a press 0.2 seconds after it, and
        // one after 0.5 seconds, the only one that may click.
        foreach (var (clicks, isDownBefore, wait) in new[] { ("", true, 0f), ("", false, 0.2f), ("button Click", false, 0.5f) })
        {
            if (isDownBefore)
                Point(0, 0, true);
            // The list is marked and the button is its child, so the guard has to look at the
            // parents of what was hit.
            PressGuard.MarkChanged(list);
            WindowLoop.Frame(wait);
            Point(0, 0, true);
            Point(0, 0, false);
            Assert.Equal(clicks, Heard());
        }
    }

    [PlayTest]
    public void A_drag_that_begins_on_a_button_scrolls_the_list_below_it()
    {
        Hear(button, press);
        Hear(list, drag);
        Point(0, 0, true);
        Point(0, 30, true);
        Point(0, 30, false);
        // The button hears no drags, so its parent becomes the target. The button gets its Up as
        // soon as the drag begins, before the first Drag, and no Click follows.
        Assert.Equal("button Down, list BeginDrag, button Up*, list Drag*, list EndDrag*", Heard());
    }

    [PlayTest]
    public void All_hearers_are_told_though_the_first_switches_the_object_off()
    {
        Hear(button, PointerNotice.Drag);
        // The trigger that switches the button off is added before the one that writes EndDrag
        // down, and so is told first.
        var first = button.Add<PointerTrigger>();
        first.Add(PointerNotice.EndDrag, _ => button.SetActive(false));
        Hear(button, PointerNotice.EndDrag);
        Point(0, 0, true);
        Point(30, 0, true);
        Heard();
        Point(30, 0, false);
        Assert.Equal("button EndDrag*", Heard());
        Assert.False(button.ActiveSelf);
    }

    [PlayTest]
    public void A_drag_can_be_handed_over_and_ends_silently_when_its_target_is_switched_off()
    {
        Hear(button, PointerNotice.BeginDrag, PointerNotice.Drag);
        Hear(list, drag);
        // The target is replaced during BeginDrag, so the first Drag already goes to the list,
        // which never hears a BeginDrag itself.
        button.Get<PointerTrigger>().Add(PointerNotice.BeginDrag, e => e.DragTarget = list);
        Point(0, 0, true);
        Point(30, 0, true);
        Point(40, 0, true);
        Assert.Equal("button BeginDrag, list Drag*, list Drag*", Heard());
        // This switches the button off too, as it is a child of the list; neither Drag nor EndDrag
        // may follow.
        list.SetActive(false);
        Point(50, 0, true);
        Point(50, 0, false);
        Assert.Equal("", Heard());
    }

    [PlayTest]
    public void A_release_elsewhere_is_no_click_and_leaves_pairs_of_down_and_up()
    {
        Hear(button, press);
        Point(0, 0, true);
        // At 90 the pointer is off the button but still on the list. Up goes to the object that
        // was pressed, wherever the release happens.
        Point(90, 0, true);
        Point(90, 0, false);
        Assert.Equal("button Down, button Up", Heard());
    }

    [PlayTest]
    public void Entering_and_leaving_is_told_to_all_above_and_only_where_it_changes()
    {
        Hear(button, PointerNotice.Enter, PointerNotice.Exit);
        Hear(list, PointerNotice.Enter, PointerNotice.Exit);
        Point(0, 0, false);
        Point(90, 0, false);
        Point(300, 0, false);
        // Moving from the button to the list tells only the button, since the pointer was inside
        // the list all along.
        Assert.Equal("button Enter, list Enter, button Exit, list Exit", Heard());
    }

    [PlayTest]
    public void Fingers_are_touches_and_a_mouse_is_none()
    {
        Hear(button, press);
        var window = (HeadlessWindow)App.Window;
        Point(0, 0, true);
        // A simulated pointer acts as a mouse: it is held, yet counts no touches.
        Assert.Equal((true, 0), (Pointer.Held, Pointer.TouchCount));
        Point(0, 0, false);
        Heard();

        // The ids 4 and 5 differ from the indexes 0 and 1, so a mix-up of the two would show. The
        // position is that of the first finger.
        window.Touches.AddRange([(4, new(640, 360)), (5, new(700, 360))]);
        WindowLoop.Frame(0.02f);
        Assert.Equal((2, 5, new Vector2(640, 360)), (Pointer.TouchCount, Pointer.Touch(1).Id, Pointer.Position));
        // The first finger leaves: its press ends without a click, though the other one stands on the button as well.
        window.Touches.RemoveAt(0);
        WindowLoop.Frame(0.02f);
        window.Touches.Clear();
        WindowLoop.Frame(0.02f);
        Assert.Equal("button Down, button Up", Heard());
    }

    [PlayTest]
    public void The_wheel_reaches_the_nearest_hearer_and_escape_is_the_back_key()
    {
        var window = (HeadlessWindow)App.Window;
        Hear(list, PointerNotice.Wheel);
        // Only places the pointer; the button on top does not hear the wheel, so the notice goes
        // up to the list.
        Point(0, 0, false);
        window.Turn(1);
        window.Press(Key.Escape);
        WindowLoop.Frame(0.02f);
        Assert.Equal(("list Wheel", true), (Heard(), Pointer.BackDown));
        window.Release(Key.Escape);
        WindowLoop.Frame(0.02f);
        // BackDown and BackUp are true only in the frame of the change.
        Assert.Equal((false, true), (Pointer.BackDown, Pointer.BackUp));
    }
}
