/*
 * Drives the game camera with simulated pointers, wheels and fingers and checks where the view
 * ends up and who receives a press. Tests open a world, act through Play or directly through
 * Pointer and the frame loop, and then compare World.Middle, the camera's size and zoom, or a log
 * of events. In the opening view one world unit is about 68 pixels, which turns pointer distances
 * into ground distances. Blocks and permissions belong to owner objects, and several tests check
 * how these combine and when they end. The later tests lead the view by other means, such as a
 * border, a shown object, a window or a cut scene, and check that control returns.
 */
namespace Cloverfold.Tests;

public class GameCameraTests
{
    /// <summary>
    /// Half of a 1280 by 720 window.
    /// </summary>
    static readonly Vector2 center = new(640, 360);

    [PlayTest(WithGameContent = true)]
    [InlineData(15)]
    [InlineData(60)]
    [InlineData(240)]
    public void The_ground_sticks_to_the_pointer_and_glides_on(int rate)
    {
        World.Open();
        var window = (HeadlessWindow)App.Window;
        // Uses the rate under test as the step, so the same gesture is cut into coarse or fine
        // frames.
        void Frame() => WindowLoop.Frame(1f / rate);

        Pointer.Simulate(center, true);
        Frame();
        // This first move starts the drag; only after it is the gripped ground point read, so the
        // start itself is not part of the comparison.
        Pointer.Simulate(center + new Vector2(20, 0), true);
        Frame();
        var gripped = GameCamera.PointMouse();
        // Runs for about a quarter of a second; at rate 15 the whole division gives 3 frames.
        for (var i = 1; i <= rate / 4; i++)
        {
            // The position is worked out from i instead of being added up, which gives 800 pixels
            // a second across and 600 down at each rate.
            Pointer.Simulate(center + new Vector2(20 + 800f / rate * i, 600f / rate * i), true);
            Frame();
            Assert.True(Vector3.Distance(gripped, GameCamera.PointMouse()) < 0.01f, $"{i}: {gripped} {GameCamera.PointMouse()}");
        }
        var released = World.Middle;
        // Releases where the pointer already is, so the release adds no movement of its own.
        Pointer.Simulate(window.PointerPosition, false);
        for (var i = 0; i < rate; i++)
            Frame();
        // The glide covers the distance of a tenth of a second, at any frame rate.
        var glide = World.Middle - released;
        // 800 pixels a second for 0.1 s is 80 pixels. The sign is negative because the view moves
        // against the pointer.
        Assert.InRange(Vector3.Dot(glide, GameCamera.Transform.Right) * 68, -82, -68);
        Frame();
        // Exact equality: after one second the glide has ended, and a further frame must not add
        // even a tiny step.
        Assert.Equal(World.Middle, released + glide);
    }

    [PlayTest(WithGameContent = true)]
    public void A_swipe_within_one_slow_frame_throws_the_map_and_is_no_click()
    {
        World.Open();
        var clicks = 0;
        GameCamera.OnClick += _ => clicks++;
        Pointer.Simulate(center, true);
        GameLoop.Frame(0.1f);
        // Move and release arrive in the same frame, so no frame ever sees the pointer held at its
        // new place.
        Pointer.Simulate(center + new Vector2(200, 0), false);
        GameLoop.Frame(0.1f);
        Play.Wait(1);
        // It follows the pointer, and glides on for a tenth of a second.
        Assert.Equal(-400, Vector3.Dot(World.Middle, GameCamera.Transform.Right) * 68, 10f);
        Assert.Equal(0, clicks);
    }

    [PlayTest(WithGameContent = true)]
    public void A_press_on_the_interface_is_none_on_the_world()
    {
        World.Open();
        var panel = new SceneObject("Panel", typeof(Canvas), typeof(GraphicRaycasterRestricted));
        panel.Add<Image>();
        var log = "";
        GameCamera.OnPreClick += _ => log += "press ";
        GameCamera.OnClickValidate += () => { log += "world "; return true; };
        GameCamera.OnClick += _ => log += "click ";
        Play.Tap(center);
        Play.Drag(center, center + new Vector2(200, 100));
        Play.Turn(3);
        // OnPreClick is raised for a press on the panel too, once for the tap and once for the
        // drag, but neither validation nor click follows.
        Assert.Equal("press press ", log);
        Assert.Equal(Vector3.Zero, World.Middle);

        // Not even when everything on it is blocked.
        GameCamera.Block(log, GameCamera.Restrictions.UI);
        Play.Tap(center);
        Assert.Equal("press press press ", log);
        EngineObject.DestroyNow(panel);
        Play.Tap(center);
        // With the panel gone the full order shows: press, validation, click. The block on UI
        // still stands and does not hold back the world.
        Assert.Equal("press press press press world click ", log);
    }

    [PlayTest(WithGameContent = true)]
    public void The_wheel_zooms_around_the_pointer_and_comes_back_from_its_ends()
    {
        World.Open();
        var corner = new Vector2(300, 200);
        Play.MoveTo(corner);
        var under = GameCamera.PointMouse();
        // The zoom takes many frames to settle, and the ground under the pointer must hold still
        // in each of them, not just at the end.
        Play.Turn(-2);
        for (var i = 0; i < 60; i++)
        {
            Play.Frames(1);
            Assert.True(Vector3.Distance(under, GameCamera.PointMouse()) < 0.02f);
        }
        // Two notches away from the ground take the size from about 5.3 to about 7.6.
        Assert.InRange(GameCamera.Camera.Size, 7.5f, 7.7f);
        // Far more notches than the range holds, so the zoom must stop at its near end.
        Play.Turn(30);
        Play.Wait(2);
        Assert.Equal(World.Camera.GetZoomValue(GameCamera.ZoomLevel.Close), World.Camera.zoom, 3);
        Assert.True(Vector3.Distance(under, GameCamera.PointMouse()) < 0.02f);
        // A single notch back has to work at once; if the surplus of the 30 were stored, the size
        // would not change yet.
        Play.Turn(-1);
        Play.Wait(1);
        Assert.InRange(GameCamera.Camera.Size, 3.1f, 3.25f);
    }

    [PlayTest(WithGameContent = true)]
    public void Two_fingers_that_part_bring_the_valley_near_and_those_that_meet_take_it_away()
    {
        World.Open();
        var size = GameCamera.Camera.Size;
        Play.Pinch(center, 200, 400);
        Play.Wait(1);
        // The fingers' distance doubles, so the size shrinks towards half; the wide range leaves
        // the exact response open.
        Assert.InRange(GameCamera.Camera.Size, size * 0.4f, size * 0.9f);
        Play.Pinch(center, 400, 200);
        Play.Wait(1);
        // The opposite gesture undoes the first, 200 to 400 and 400 to 200, so the size returns to
        // where it began.
        Assert.Equal(size, GameCamera.Camera.Size, 0.1f);
    }

    [PlayTest(WithGameContent = true)]
    public void Restrictions_add_up_and_end_with_their_owners()
    {
        World.Open();
        object first = new(), second = new();
        GameCamera.Block(first, GameCamera.Restrictions.Everything);
        GameCamera.Allow(second, GameCamera.Restrictions.Zoom);
        // The second owner's permission takes Zoom out of the first owner's Everything and leaves
        // the other three.
        Assert.Equal(GameCamera.Restrictions.Clicks | GameCamera.Restrictions.Move | GameCamera.Restrictions.UI, GameCamera.GetRestrictions());
        GameCamera.Disallow(second);
        // Ending the permission brings Zoom back under the block, since the first owner has not
        // let go.
        Assert.Equal(GameCamera.Restrictions.Everything, GameCamera.GetRestrictions());
        GameCamera.Unblock(first);
        Assert.Equal(GameCamera.Restrictions.None, GameCamera.GetRestrictions());

        var window = new SceneObject("Window");
        GameCamera.Block(window, GameCamera.Restrictions.Move);
        Play.Drag(center, center + new Vector2(200, 0));
        Assert.Equal(Vector3.Zero, World.Middle);
        // The block has no Unblock call: destroying its owner must end it, and the same drag as
        // before now moves the view.
        EngineObject.DestroyNow(window);
        Play.Drag(center, center + new Vector2(200, 0));
        Assert.NotEqual(Vector3.Zero, World.Middle);
    }

    [PlayTest(WithGameContent = true)]
    public void Under_a_block_only_permitted_buttons_and_buildings_react()
    {
        World.Open();
        var canvas = new SceneObject("Canvas", typeof(Canvas), typeof(GraphicRaycasterRestricted));
        var log = "";
        foreach (var name in new[] { "Left", "Right" })
        {
            var button = new SceneObject(name, typeof(Image), typeof(Button)).Transform;
            button.SetParent(canvas.Transform, false);
            var area = (RectTransform)button;
            (area.AnchoredPosition, area.SizeDelta) = (new(name == "Left" ? -400 : 400, 0), new(100, 100));
            button.SceneObject.Get<Button>().Clicks.Add(() => log += name + " ");
        }
        var hut = World.Put(0.5f, 0.5f, Vector3.One);
        var barn = World.Put(-2.5f, 2.5f, Vector3.One);
        // Taps both buttons and both things in a fixed order, with a pause before each thing so
        // that the tap is not taken as part of a double tap.
        void TapAll()
        {
            Play.Tap("Left");
            Play.Tap("Right");
            foreach (var thing in new[] { hut, barn })
            {
                Play.Wait(0.5f);
                Play.Tap(World.OnScreen(thing.Position));
            }
        }
        GameCamera.Block(log, GameCamera.Restrictions.Everything);
        // Lifts none of the restrictions as such, but names two objects that may react in spite of
        // the block.
        GameCamera.Allow(hut, GameCamera.Restrictions.None, [hut.SceneObject, SceneObject.AtPath("Canvas/Right")]);
        TapAll();
        // Of four taps only the two on permitted objects arrive: the right button and the hut.
        Assert.Equal(("Right ", 1, 0), (log, hut.Taps, barn.Taps));
        GameCamera.ClearRestrictions();
        TapAll();
        // The counts go on from the first round: the hut rises from 1 to 2 and the barn gets its
        // first tap.
        Assert.Equal(("Right Left Right ", 2, 1), (log, hut.Taps, barn.Taps));
    }

    [PlayTest(WithGameContent = true)]
    public void A_followed_object_stays_in_view_until_the_next_press()
    {
        World.Open();
        var walker = new SceneObject("Walker").Transform;
        walker.Position = new(6, 0, 2);
        var log = "";
        GameCamera.OnCameraReach += () => log += "reach ";
        GameCamera.OnStopFollow += () => log += "stop ";
        World.Camera.Follow(walker);
        // The walker covers 120 * 0.02 = 2.4 units while it is followed, so the camera has to
        // chase a moving goal.
        for (var i = 0; i < 120; i++)
        {
            walker.Position += new Vector3(0.02f, 0, 0);
            Play.Frames(1);
        }
        // Reaching the walker is reported once, not in each frame in which the view stays on it.
        Assert.Equal("reach ", log);
        Assert.True(Vector2.Distance(World.OnScreen(walker.Position), center) < 2);
        var before = GameCamera.Transform.Position;
        Play.Press(center);
        // The follow ends with the press itself, before any release.
        Assert.Equal("reach stop ", log);
        // A jump of 5 units would drag the view along if it were still following.
        walker.Position += new Vector3(5, 0, 0);
        Play.Release();
        Assert.True(Vector3.Distance(before, GameCamera.Transform.Position) < 0.05f);
        Play.Turn(1);
        Assert.NotEqual(0.3376f, World.Camera.zoom);
    }

    [PlayTest(WithGameContent = true)]
    public void Nothing_throws_the_view_off()
    {
        World.Open();
        var window = (HeadlessWindow)App.Window;
        Play.Press(center);
        Play.MoveTo(center + new Vector2(20, 0));
        // The pointer moves while game time stands still, so a speed found by dividing by scaled
        // time would have no finite value.
        FrameTime.Scale = 0;
        Play.MoveTo(center + new Vector2(40, 0));
        (window.Width, window.Height) = (800, 900);
        Play.Frames(1);
        FrameTime.Scale = 1;
        window.IsMinimised = true;
        Play.Frames(3);
        window.IsMinimised = false;
        Play.Release();
        // Both fingers start on the same point, so their distance is zero and cannot serve as a
        // divisor for the zoom.
        window.Touches.AddRange([(0, center), (1, center)]);
        Play.Frames(3);
        window.Touches[1] = (1, center + new Vector2(50, 0));
        Play.Frames(3);
        window.Touches.Clear();
        // A single frame of five seconds, as after a long stall.
        WindowLoop.Frame(5);
        World.Camera.MoveTo(GameCamera.Transform.Position, true);
        Play.Frames(60);
        // A position or zoom that is not a number fails these ranges too, so they also catch a
        // broken division in the steps above.
        Assert.InRange(World.Middle.Length(), 0, 5);
        Assert.InRange(World.Camera.zoom, 0, 1);
    }

    [PlayTest(WithGameContent = true)]
    public void The_view_stays_within_its_border_which_gives_softly()
    {
        World.Open();
        var border = new SceneObject("Border").Add<GameCameraBorder>();
        // Turned by 45 degrees so that the border's sides run along the camera's right, the axis
        // on which the view is measured below.
        border.Transform.LocalEuler = new(0, 45, 0);
        (border.Size, border.SoftBorder, border.SoftBorderStrength) = (new(40, 40), new(3, 3), 8);
        // The border is cloned, because it reads its size when it is created.
        border = border.SceneObject.Clone(null).Get<GameCameraBorder>();
        World.Camera.SceneData = new() { Border = border };

        float Right() => Vector3.Dot(World.Middle, GameCamera.Transform.Right);
        // Half the view's height times the aspect ratio: 5.304 * 16 / 9 = 9.43 units from the
        // middle to the side.
        var halfView = 5.304f * 16 / 9;
        Play.Press(new Vector2(1200, 360));
        var last = Right();
        // Pulls from 1200 down to 50, 1150 pixels or about 17 units, far more than the 20 - 9.43 =
        // 10.57 units to the hard edge.
        for (var x = 1150; x > 0; x -= 50)
        {
            Play.MoveTo(new(x, 360));
            // The view follows less and less, and never moves farther than the pointer.
            Assert.InRange(Right() - last, -0.01f, 50 / 67.8f);
            last = Right();
        }
        // While it is held, the view's side lies in the soft zone, past 17 but not past the border
        // at 20.
        Assert.InRange(Right(), 17.2f - halfView, 20.01f - halfView);
        Play.Release();
        Play.Wait(2);
        // Once released it springs back to the inner edge of the soft zone: 20 - 3 = 17 for the
        // side, 7.57 for the middle.
        Assert.Equal(17 - halfView, Right(), 1);

        Assert.InRange(border.FindMaxZoom(0.01f, GameCameraBorder.Axis.Both), 0.87f, 0.89f);
    }

    /// <summary>
    /// Without ShowFeel the zoom goes from 0.5 to 0.0293 for the show and back again. With it, 0.5
    /// is left alone, while 0.0293 is moved to 0.07 and stays there afterwards.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData(false, 0.5f, 0.0293f, 0.5f)]
    [InlineData(true, 0.5f, 0.5f, 0.5f)]
    [InlineData(true, 0.0293f, 0.07f, 0.07f)]
    public void A_shown_object_can_be_tapped_and_the_next_click_ends_the_show(bool keepsZoom, float before, float during, float after)
    {
        World.Open(withInterface: true);
        if (keepsZoom)
            new SceneObject("Feel", typeof(ShowFeel));
        World.Camera.Zoom(before, instant: true);
        var hut = World.Put(8.5f, 2.5f, new(2, 1, 2));
        object tutorial = new();
        GameCamera.Block(tutorial, GameCamera.Restrictions.Clicks);
        // The show has the same owner as the block, yet the hut it shows must be open to taps
        // while other clicks are blocked.
        World.Camera.ShowObject(tutorial, hut.SceneObject);
        Play.Wait(1.2f);
        Assert.True(FloatingGUI.DoesExists(tutorial));
        Assert.True(GUIVignette.Main.IsFullyShown);
        Assert.Equal(during, World.Camera.zoom, 3);
        Play.Tap(World.OnScreen(hut.Position));
        Assert.Equal(1, hut.Taps);
        // Clicks are still blocked for the tutorial, so this tap reaches the hut without ending
        // the show.
        Assert.True(FloatingGUI.DoesExists(tutorial));
        GameCamera.Unblock(tutorial);
        // A slow tap is still a tap and does not lift the object.
        var corner = World.OnScreen(hut.Position + new Vector3(0.9f, 0, 0));
        Play.Press(corner);
        Play.Wait(0.3f);
        Play.Release();
        Assert.Equal(2, hut.Taps);
        Play.Wait(3);
        Assert.Equal(after, World.Camera.zoom, 3);
        // The same world point must still lie under the same pixel, within one, after the show has
        // ended.
        if (keepsZoom)
            Assert.True(Vector2.Distance(corner, World.OnScreen(hut.Position + new Vector3(0.9f, 0, 0))) < 1, "The view has moved without the player.");
        Assert.False(FloatingGUI.DoesExists(tutorial));
        Assert.True(GUIVignette.Main.IsHidden);
        // The permission has to go with the show, or the hut would stay open to taps under later
        // blocks.
        Assert.DoesNotContain(hut.SceneObject, GameCamera.AllowedTotal);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_while_the_view_returns_from_a_close_up_hits_what_was_there_before()
    {
        World.Open();
        var thing = World.Put(4, -3, Vector3.One);
        // Taken before the view leaves, since both the return and the final comparison need the
        // old state.
        var (spot, zoom, middle) = (World.OnScreen(thing.Position), World.Camera.zoom, GameCamera.PointCamera());
        World.Camera.Show(new Vector3(-4, 0, 4));
        World.Camera.Zoom(GameCamera.ZoomLevel.Close);
        Play.Wait(2);

        World.Camera.Return(zoom, middle);
        // Short enough that the view is still on its way when the tap comes.
        Play.Wait(0.3f);
        Play.Tap(spot);

        // There is no wait after the tap, so the view must have completed its return by the time
        // the tap is handled, with exactly the old zoom.
        Assert.Equal((1, zoom), (thing.Taps, World.Camera.zoom));
        Assert.True(Vector2.Distance(spot, World.OnScreen(thing.Position)) < 1);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void A_double_tap_that_closes_a_window_does_not_reach_what_lies_behind_it(bool isOnButton)
    {
        World.Open(withInterface: true);
        WindowBase.Open<UISettingsInterface>();
        var spot = Play.RestOf("Close");
        var ground = GameCamera.PointScreen2World(spot);
        // Put on the ground under the closing button, so a tap that slips through has something to
        // hit.
        var thing = World.Put(ground.X, ground.Z, new(3, 1, 3));
        var clicks = 0;
        if (isOnButton)
        {
            var button = AssetStore.Load<SceneObject>("interface/button").Clone(GUIManager.RectTransform.Find("Main"));
            button.Transform.Position = WindowBase.GetElement<UISettingsInterface>().Transform.Find("Close").Position;
            button.Get<Button>().Clicks.Add(() => clicks++);
        }
        // The first tap closes the window, and the second, 0.2 s later, falls on what the window
        // had covered.
        for (var i = 0; i < 2; i++)
        {
            Play.Tap(spot);
            Play.Wait(0.2f);
        }
        Assert.Empty(WindowBase.Opened);
        Assert.Equal(0, thing.Taps + clicks);
        Play.Wait(0.5f);
        Play.Tap(spot);
        // After a pause the same spot works again. The button lies over the thing, so where there
        // is one it takes the tap alone.
        Assert.Equal(isOnButton ? (0, 1) : (1, 0), (thing.Taps, clicks));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(TimelineCameraTrack.Modes.SwapCamera)]
    [InlineData(TimelineCameraTrack.Modes.SyncCamera)]
    public void A_cut_scene_leads_the_view_and_gives_it_back(TimelineCameraTrack.Modes mode)
    {
        World.Open();
        var place = World.Camera.SceneObject.Transform.Position;
        var stage = new SceneObject("Stage").Add<TimelinePlayer>();
        var view = new SceneObject("View").Add<Camera>();
        view.Transform.SetParent(stage.Transform, false);
        (view.Orthographic, view.Size, view.Enabled) = (true, 4, false);
        (view.Transform.Position, view.Transform.Rotation) = (place + new Vector3(6, 0, 0), GameCamera.Transform.Rotation);
        // Only the first string is interpolated, so only its braces are doubled. The track finds
        // its camera by the name View.
        Content.Open("cut.yaml", $"!Timeline {{ Tracks: [ !TimelineCameraTrack {{ Mode: {mode}, ResetToOriginalState: true, "
            + "Clips: [ { Duration: 1, Asset: !TimelineCameraAsset { targetCamera: View } } ] } ] }");
        stage.Asset = AssetStore.Load<Timeline>("cut");
        stage.Play();
        Play.Wait(0.5f);
        // Read through GameCamera and not from the stage's camera, because both modes have to look
        // the same to the rest of the game.
        var middle = GameCamera.PointViewport2World(new(0.5f, 0.5f));
        Assert.True(Vector3.Distance(new(6, 0, 0), middle) < 0.05f, $"{middle}");
        Assert.Equal(4, GameCamera.Camera.Size, 2);
        // The clip lasts 1 s, so it has ended by now and the original state must be back.
        Play.Wait(2);
        Assert.Same(GameCamera.MainCamera, GameCamera.Camera);
        Assert.True(World.Middle.Length() < 0.05f, $"{World.Middle}");
        Assert.Equal(5.3f, GameCamera.Camera.Size, 1);
    }
}
