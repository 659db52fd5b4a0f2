/*
 * Checks which interface elements lie under the pointer and in what order, and when a press on
 * them is held back because the scene has just changed. The hub object carries both the
 * PointerHub, which gathers the hits of the pickers, and the PressGuard, which is told of changes
 * through its static Mark methods. Tests build images on one canvas with Add, after putting a
 * picker on it, then either ask At for the hits or tap and count the clicks. Time passes through
 * WindowLoop.Frame, so the pauses between taps decide many results.
 */
namespace Cloverfold.Tests;

public class CanvasPickerTests
{
    sealed class Filter : CanvasPicker
    {
        /// <summary>
        /// Lets the normal search run, then throws its hits away and reports the main camera's
        /// object in their place, so a camera tagged as the main one must exist before the first
        /// ray.
        /// </summary>
        public override void Raycast(PointerEvent pointer, List<PointerHit> hits)
        {
            base.Raycast(pointer, hits);
            hits.Clear();
            hits.Add(new() { SceneObject = Camera.Main.SceneObject, Picker = this });
        }
    }

    readonly PointerHub hub = new SceneObject("hub", typeof(PressGuard)).Add<PointerHub>();
    readonly SceneObject canvas = new("canvas", typeof(Canvas));

    /// <summary>
    /// Makes an image 100 high whose x counts from the middle of its parent. Later children are
    /// drawn over earlier ones, so the order of the calls decides what is in front.
    /// </summary>
    static SceneObject Add(string name, SceneObject below, float x, float width)
    {
        var made = new SceneObject(name, typeof(Image));
        made.Transform.SetParent(below.Transform, false);
        var area = (RectTransform)made.Transform;
        (area.AnchoredPosition, area.SizeDelta) = (new(x, 0), new(width, 100));
        return made;
    }

    /// <summary>Returns the hits at that distance right of the window's centre, from the front.</summary>
    string At(float x)
    {
        var hits = new List<PointerHit>();
        // The window is 1280 × 720, so its centre is at (640, 360).
        hub.RaycastAll(new(new(640 + x, 360)), hits);
        return string.Join(" ", hits.ConvertAll(hit => hit.SceneObject.ObjectName));
    }

    [PlayTest]
    public void Hits_come_in_the_order_of_what_is_seen()
    {
        canvas.Add<CanvasPicker>();
        var back = Add("back", canvas, 0, 200);
        Add("inner", back, 0, 100);
        var front = Add("front", canvas, 0, 50);
        // A later sibling comes before an earlier one together with its children, and a child
        // before its parent.
        Assert.Equal("front inner back", At(0));
        front.Get<Image>().CatchesPointer = false;
        Assert.Equal("inner back", At(0));
        // A canvas of its own with a greater order comes before all else.
        var raised = back.Transform.Child(0).SceneObject.Add<Canvas>();
        (raised.OwnSorting, raised.SortOrder) = (true, 5);
        front.Get<Image>().CatchesPointer = true;
        Assert.Equal("inner front back", At(0));
        // Another canvas, before which stand hit shapes of the world.
        var other = new SceneObject("other", typeof(Canvas), typeof(CanvasPicker));
        Add("later", other, 0, 20);
        var camera = new SceneObject("camera", typeof(Camera), typeof(ColliderPicker));
        camera.Tag = "MainCamera";
        camera.Transform.Position = new(0, 0, -10);
        new SceneObject("world").Add<HitBox>();
        // With equal orders, the canvas made later comes first. The world's box comes last
        // although it needs no canvas.
        Assert.Equal("inner later front back world", At(0));
        // Switching off the parent also takes away "inner", though that has a canvas of its own.
        back.SetActive(false);
        other.Get<Canvas>().Enabled = false;
        Assert.Equal("front world", At(0));
    }

    [PlayTest]
    public void Masks_cut_hits_and_mirrored_parents_mirror_them()
    {
        canvas.Add<CanvasPicker>();
        var window = Add("window", canvas, 100, 100);
        window.Add<Mask>();
        Add("wide", window, 20, 300);
        // The window covers 50 to 150 and "wide" covers -30 to 270. At 160 the mask cuts "wide"
        // off, although the image itself reaches further.
        Assert.Equal(("wide window", ""), (At(140), At(160)));
        // Mirrored around the window's own middle, its content lies 20 to the left.
        EngineObject.DestroyNow(window.Get<Mask>());
        window.Transform.LocalScale = new(-1, 1, 1);
        // The middle of "wide" moves from 120 to 80, so it now covers -70 to 230. Unmirrored, -60
        // would miss and 235 would hit.
        Assert.Equal(("wide", ""), (At(-60), At(235)));
    }

    [PlayTest]
    public void Filtered_hits_reach_nobody_and_yet_count_as_a_press_on_the_interface()
    {
        // The filter looks this camera up by way of Camera.Main.
        new SceneObject("camera", typeof(Camera)).Tag = "MainCamera";
        canvas.Add<Filter>();
        var button = Add("button", canvas, 0, 100).Add<Button>();
        button.Clicks.Add(() => Assert.Fail("The filter took the hit away."));
        Play.Tap(new Vector2(640, 360));
        Assert.Equal("camera", At(0));
    }

    [PlayTest]
    public void A_click_on_something_that_has_just_closed_by_itself_does_not_reach_what_lies_behind_it()
    {
        canvas.Add<CanvasPicker>();
        var clicks = 0;
        Add("behind", canvas, 0, 1000).Add<PointerTrigger>().Add(PointerNotice.Click, _ => clicks++);
        var card = Add("card", canvas, 0, 100);
        // A speaker at the right is mirrored.
        card.Transform.LocalScale = new(-1, 1, 1);
        // A second passes first, so that the card no longer counts as new when it is tapped.
        WindowLoop.Frame(1);
        // The card answers a tap half a second later, and slides away as it closes.
        Play.Tap(new Vector2(640, 360));
        WindowLoop.Frame(0.5f);
        // The card is marked while it still stands where it was tapped, before it moves away.
        PressGuard.MarkClosed(card);
        ((RectTransform)card.Transform).AnchoredPosition = new(0, -500);

        // Whoever taps on and on still means the card.
        for (var taps = 0; taps < 5; taps++)
        {
            WindowLoop.Frame(0.3f);
            Play.Tap(new Vector2(640, 360));
        }
        Assert.Equal(0, clicks);
        // This tap follows at once but lies 160 to the right, outside the card's 50, so it counts:
        // only the place of the card is guarded.
        Play.Tap(new Vector2(800, 360));
        Assert.Equal(1, clicks);
        // A pause of half a second ends the series of taps, and the same place can be clicked
        // again.
        WindowLoop.Frame(0.5f);
        Play.Tap(new Vector2(640, 360));
        Assert.Equal(2, clicks);
    }

    /// <summary>
    /// Taps 0.2 seconds apart pass for one series and none of the five counts; with 0.45 seconds
    /// between them, all five do.
    /// </summary>
    [PlayTest]
    [InlineData(0.2f, 0)]
    [InlineData(0.45f, 5)]
    public void Whoever_hammers_on_one_place_does_not_mean_what_opens_there_and_whoever_taps_again_does(float pause, int expected)
    {
        canvas.Add<CanvasPicker>();
        Add("barn", canvas, 0, 100);
        WindowLoop.Frame(1);
        Play.Tap(new Vector2(640, 360));
        var clicks = 0;
        // The button opens right after the tap on the barn, with no frame between, just under the
        // finger.
        Add("sell", canvas, 0, 100).Add<PointerTrigger>().Add(PointerNotice.Click, _ => clicks++);
        for (var taps = 0; taps < 5; taps++)
        {
            WindowLoop.Frame(pause);
            Play.Tap(new Vector2(640, 360));
        }
        Assert.Equal(expected, clicks);
        WindowLoop.Frame(1);
        Play.Tap(new Vector2(640, 360));
        Assert.Equal(expected + 1, clicks);

        // After some seconds, also somebody who taps on and on has seen what is there.
        clicks = 0;
        Add("buy", canvas, 0, 100).Add<PointerTrigger>().Add(PointerNotice.Click, _ => clicks++);
        // Even the quick taps last over four seconds here, long enough for some to get through.
        // Which tap is the first to count is left open.
        for (var taps = 0; taps < 20; taps++)
        {
            WindowLoop.Frame(pause);
            Play.Tap(new Vector2(640, 360));
        }
        Assert.True(clicks > 0);
    }

    [PlayTest]
    public void A_click_reaches_what_lies_in_front_of_something_that_has_just_changed()
    {
        canvas.Add<CanvasPicker>();
        var face = Add("face", canvas, 0, 200);
        var clicks = 0;
        Add("window", canvas, 0, 100).Add<PointerTrigger>().Add(PointerNotice.Click, _ => clicks++);
        WindowLoop.Frame(1);
        // The window is a sibling in front of the face and not a child of it, so the change of the
        // face must not hold back its click.
        PressGuard.MarkChanged(face);
        Play.Tap(new Vector2(640, 360));
        Assert.Equal(1, clicks);
    }

    [PlayTest]
    public void When_the_game_interrupts_the_player_only_what_was_there_before_can_be_clicked()
    {
        canvas.Add<CanvasPicker>();
        var camera = new SceneObject("camera", typeof(Camera), typeof(ColliderPicker)) { Tag = "MainCamera" };
        camera.Transform.Position = new(0, 0, -10);
        var clicks = "";
        Hear(new("world", typeof(HitBox)));
        Hear(Add("old", canvas, 200, 100));
        WindowLoop.Frame(0.5f);
        // From here on "old" and "world" are known to the player, while "new" appears only after
        // the interruption.
        PressGuard.MarkInterruption();
        WindowLoop.Frame(0.1f);
        Click(200);
        Click();
        // The world's box now stands elsewhere on the screen. It is clicked twice but expected
        // once in the result.
        camera.Transform.Position = new(0.1f, 0, -10);
        Click();
        Hear(Add("new", canvas, 0, 100));
        Click();
        // The first click on "new" comes about a quarter of a second after the interruption and is
        // lost; after this wait the second one counts.
        WindowLoop.Frame(0.5f);
        Click();
        Assert.Equal("old world new ", clicks);

        void Hear(SceneObject target) => target.Add<PointerTrigger>().Add(PointerNotice.Click, _ => clicks += target.ObjectName + " ");

        static void Click(float x = 0)
        {
            // One frame held and one released make a click, which takes 0.04 seconds in all.
            foreach (var isHeld in (bool[])[true, false])
            {
                Pointer.Simulate(new(640 + x, 360), isHeld);
                WindowLoop.Frame(0.02f);
            }
        }
    }
}
