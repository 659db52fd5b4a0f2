/*
 * Plays scripted lessons with simulated taps and drags and checks what they hold, show and give
 * back. Lessons.Begin turns a text of steps parted by commas into a running lesson, whose Stage is
 * the step it has reached; a closing "wait for ever" keeps it alive as a TutorialActionPause, so
 * finding that stage means that the steps before it are done. A NotingStage with "waits: true"
 * stops the script until the test calls Finish on it, which lets a test look at the state between
 * two steps. The waits in seconds matter, as many checks fall before or after a timed movement.
 */
namespace Cloverfold.Tests;

public class LessonTests
{
    static Vector2 PointerOf(object owner) => SimulatedPlayer.PlaceOf(FloatingGUI.Get(owner).SceneObject);

    /// <summary>
    /// Leaves the sample page with its first talk tapped away, so that the note's button can be
    /// tapped next.
    /// </summary>
    static void OpenSample()
    {
        Valley.Open("samples/pages/quests");
        Listen("Three sheaves, please.");
        Play.Wait(2);
    }

    /// <summary>Waits until somebody has said that, and taps the talk away.</summary>
    static void Listen(string words)
    {
        Play.WaitFor(words);
        Play.Wait(0.9f);
        Play.Tap(words);
        Play.Wait(0.6f);
    }

    [PlayTest(WithGameContent = true)]
    public void The_sample_lesson_and_quests_can_be_played_through()
    {
        OpenSample();
        // Rewards are checked against this start: 20 coins for the first task and, at 50 in all,
        // 30 more for the rest.
        var coins = PlayerItems.Current.ItemCount(Item.CoinID);
        Play.Look("arrow");
        Play.Tap("Note/Button");
        Assert.True(Play.Shows("Wheat 0/3"));
        Valley.Tap("barn");
        Play.Wait(1.2f);
        Play.Look("hand");
        Play.Wait(0.9f);
        Play.Look("hand-pressed");
        Play.WaitFor("FloatingFrame");
        Play.Wait(1.3f);
        Play.Look("frame");
        // A press on the note counts one piece: this one and the two below bring Wheat from 0/3 to
        // its end. The first is alone because the lesson has to be over after it.
        Press(1);
        Lessons.AssertPlayerIsFree();

        Press(2);
        Listen("That was quick!");
        Listen("Flour and an egg first, then a bun.");
        Assert.Equal(coins + 20, PlayerItems.Current.ItemCount(Item.CoinID));
        Press(1);
        // The one flour counted must come back from the save, and be shown with no lesson running
        // that could have set it.
        Valley.Reload();
        Tutorial.Existing.ForEach(lesson => lesson.Stop());
        Assert.True(Play.Shows("Flour 1/2"));
        Press(4);
        Listen("Now the day can begin.");
        Play.Look("finish");
        Assert.Equal(coins + 50, PlayerItems.Current.ItemCount(Item.CoinID));
        // The reward held the first piece of a set.
        Listen("A snail shell! Do bring me two more.");

        static void Press(int times)
        {
            for (var i = 0; i < times; i++)
            {
                Play.Tap("Note/Button");
                Play.Wait(0.5f);
            }
        }
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("stopped")]
    [InlineData("destroyed")]
    [InlineData("reloaded")]
    [InlineData("target destroyed")]
    public void Everything_is_free_again_however_a_lesson_ends(string how)
    {
        Valley.Open();
        var (barn, cottage) = (Valley.Find("barn"), Valley.Find("cottage"));
        // The cottage is hidden, the barn blocked and the mailbox selected last, so destroying the
        // mailbox takes the target away from the tap that is waited for.
        var lesson = Lessons.Begin("""
            begin lesson, !TutorialActionSaveAllow {}, select cottage, hide them, select barn, block them,
            select button settings, !TutorialActionAnimatedListArrow {}, select mailbox, steps: [ hold controls, player taps it ]
            """);
        Play.Wait(0.5f);
        // A hidden building must stay hidden even when its view is asked for anew.
        cottage.ViewObjectCreate();
        Assert.True(cottage.ViewObject == null);
        Assert.False(barn.GetData<ComponentMapObjectData>().IsClickable);

        if (how == "stopped")
            lesson.Stop();
        else if (how == "destroyed")
            EngineObject.Destroy(lesson.SceneObject);
        else if (how == "reloaded")
            Valley.Reload();
        else
            Valley.Find("mailbox").Destroy(false, true);
        Play.Wait(3);

        Lessons.AssertPlayerIsFree();
        // Looked up again, because after a reload the entities found earlier need not be those in
        // the valley.
        Assert.True(Valley.Find("cottage").ViewObject != null);
        Assert.True(Valley.Find("barn").GetData<ComponentMapObjectData>().IsClickable);
    }

    [PlayTest(WithGameContent = true)]
    public void A_held_player_can_tap_only_the_target_which_is_brought_into_view()
    {
        Valley.Open();
        var taps = 0;
        Valley.Find("tool-shed").GetData<ComponentMapObjectData>().OnSelectSecond += _ => taps++;
        var lesson = Lessons.Begin("begin lesson, steps: [ select mailbox, wait for a tap on it: { HighPriority: true } ], wait for ever");
        Valley.Tap("tool-shed");
        Play.Tap("settings");
        Assert.Equal((0, 0), (taps, WindowBase.Opened.Count));

        // The mailbox is put out of sight; within four seconds the lesson has to bring it back, or
        // the tap below would miss it.
        GameCamera.Instance.ShowInstant(new(18, 0, -18));
        Play.Wait(4);
        Play.Tap(World.OnScreen(Valley.Find("mailbox").Position + new Vector3(0, 0.2f, 0)));
        Assert.IsType<TutorialActionPause>(lesson.Stage);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("settings")]
    [InlineData("tool-shed")]
    public void The_arrow_flies_to_its_target_from_whatever_a_lesson_refuses(string refused)
    {
        Valley.Open();
        var lesson = Lessons.Begin("begin lesson, select mailbox, arrow on it, wait for ever");
        Play.Wait(1);
        var (target, place) = (PointerOf(lesson), refused == "settings" ? Play.PlaceOf(refused) : World.OnScreen(Valley.Find(refused).Position));
        Play.Tap(place);
        Play.Frames(2);
        // Two frames after the tap the arrow must be near the refused place: with 400 pixels
        // between place and target, less than 200 from the place. A second later it is back at the
        // target within one pixel.
        Assert.True(Vector2.Distance(PointerOf(lesson), place) < Vector2.Distance(target, place) / 2);
        Play.Wait(1);
        Assert.True(Vector2.Distance(PointerOf(lesson), target) < 1);
    }

    [PlayTest(WithGameContent = true)]
    public void A_skip_passes_over_the_words_of_one_giver_and_after_a_crash_he_need_not_repeat_them()
    {
        OpenSample();
        Play.Tap("Note/Button");
        Valley.Tap("barn");
        Play.WaitFor("FloatingFrame");
        for (var i = 0; i < 3; i++)
        {
            Play.Wait(0.5f);
            Play.Tap("Note/Button");
        }
        Play.WaitFor("That was quick!");
        Play.Wait(0.5f);
        // The skip ends what this giver says, yet the next one must still speak, which the
        // following wait checks.
        Play.Tap("talk/Skip");
        Play.WaitFor("Flour and an egg first, then a bun.");
        Play.Wait(0.5f);
        Play.Tap("talk/Skip");
        Play.Wait(3);
        // Loads without saving first, as after a crash: that the talk was skipped has to be in the
        // save by then.
        Player.Current.Load();
        Play.Wait(3);
        Assert.False(GUIManager.IsWindowOpened<UIConversation>());
        Assert.True(Play.Shows("Flour 0/2"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_on_what_Show_points_at_reaches_it_behind_a_building_and_its_tray_does_not_cover_it()
    {
        Valley.Open();
        Valley.OpenAllLand();
        var (bramble, cover) = (Valley.Find("bramble"), Valley.Create("bakery", new(6, 0, 8)));
        // Only the view of the bakery is moved, to a place two cells nearer the camera on both
        // axes, so that it stands in front of the bramble.
        cover.ViewObjectPosition = bramble.Position - new Vector3(2, 0, 2);
        GameCamera.Instance.ShowObject(null, bramble);
        Play.Wait(3);
        Play.Tap(World.OnScreen(bramble.Position + new Vector3(0, 0.2f, 0)));
        Play.Wait(1);
        Assert.IsType<UIGarbageInterface>(Hands.Window);

        Play.Press(Key.Escape);
        cover.Destroy();
        Play.Wait(2);
        // Shifts the view so that the bramble lies at 0.45, 0.8 of it: the point looked at moves
        // by the way from what is there now to the bramble. If (3, 0, 5) is there and the bramble
        // at (8, 0, 6), the shift is (5, 0, 1).
        GameCamera.Instance.ShowInstant(GameCamera.PointCamera() + bramble.Position - GameCamera.PointViewport2World(new(0.45f, 0.8f)));
        Play.Frames(2);
        Play.Tap(World.OnScreen(bramble.Position + new Vector3(0, 0.2f, 0)));
        Play.Wait(2);
        Assert.True(Farm.CellOf("spade").Y > World.OnScreen(bramble.Position).Y + 100);
    }

    /// <summary>
    /// With nothing to tap, the player is free within 21 seconds. With a target, the 16 taps take 8
    /// seconds and the controls are still held; they come back in the 23 seconds after that.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData("select nothing", 0, 21)]
    [InlineData("select barn", 16, 23)]
    public void A_player_who_cannot_go_on_gets_the_controls_back_until_the_next_step(string select, int taps, float seconds)
    {
        Valley.Open();
        Lessons.Begin($"begin lesson, {select}, !NotingStage {{ id: stuck, waits: true }}, wait for ever");
        for (var i = 0; i < taps; i++)
        {
            Play.Tap(new Vector2(640, 30));
            Play.Wait(0.5f);
        }
        Assert.Equal(GameCamera.Restrictions.Everything, GameCamera.GetRestrictions());
        Play.Wait(seconds);
        Lessons.AssertPlayerIsFree();

        // The release lasts only for the stuck step: the next one holds the controls again and
        // blocks saving.
        NotingStage.Find("stuck").Finish();
        Assert.Equal(GameCamera.Restrictions.Everything, GameCamera.GetRestrictions());
        Assert.NotEqual("", Player.GetSaveBlockerList());
    }

    [PlayTest(WithGameContent = true)]
    public void Camera_steps_wait_for_the_camera_but_not_for_one_that_refuses()
    {
        Valley.Open();
        var lesson = Lessons.Begin("""
            look at point -9 0 3, !NotingStage { id: there, waits: true },
            !TutorialActionCameraPath { path: [ { Position: -9 0 3 }, { Position: -4 0 3 }, { Position: -4 0 8 } ] },
            !NotingStage { id: travelled }, wait for the map to be dragged, hold only Show, look at point 0 0 0
            """);
        Assert.Equal("", NotingStage.Told);
        Play.Wait(1.5f);
        Assert.True(Vector3.Distance(new(-9, 0, 3), GameCamera.Instance.GetPosition()) < 0.1f);
        NotingStage.Find("there").Finish();
        // The path is five cells along X and five along Z; it is still under way after 2.8 seconds
        // and done by 3.8.
        Play.Wait(2.8f);
        Assert.DoesNotContain("travelled", NotingStage.Notes);
        Play.Wait(1);
        Assert.True(Vector3.Distance(new(-4, 0, 8), GameCamera.Instance.GetPosition()) < 0.2f);
        Assert.IsType<TutorialConditionCameraMove>(lesson.Stage);
        // The drag fulfils the wait. The camera then refuses to look, as Show is held, so the last
        // step must end at once instead of waiting for an arrival.
        Play.Drag(new Vector2(500, 300), new Vector2(800, 400));
        Assert.False(lesson.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void Targets_follow_new_entities_and_markers_and_vanish_on_cue()
    {
        Valley.Open();
        var lesson = Lessons.Begin("""
            select field: { AutoUpdate: true }, !NotingStage { id: built, waits: true }, remember them in slot 2,
            select marker gate, !NotingStage { id: marked, waits: true }, select slot 2, they vanish
            """);
        var field = Valley.Create("field");
        Assert.Equal(5, lesson.Targets.Count);
        Assert.Contains(field, lesson.Targets);
        NotingStage.Find("built").Finish();

        var marker = new SceneObject("Gate");
        // Inactive while the component is added, so that its name is set before it comes to life.
        marker.SetActive(false);
        marker.Add<DynamicTarget>().Name = "gate";
        marker.SetActive(true);
        Play.Frames(3);
        Assert.Equal([marker], lesson.UITargets);
        NotingStage.Find("marked").Finish();
        Play.Wait(0.3f);
        // The vanishing takes time: the five fields are still there after 0.3 seconds and gone a
        // second later. The marker stays, since slot 2 has replaced it as the target.
        Assert.Equal(5, Valley.All("field").Count);
        Play.Wait(1);
        Assert.Empty(Valley.All("field"));
        Assert.True(marker != null && !lesson.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void A_cutscene_moves_the_real_building_and_gives_it_back(bool waits)
    {
        Valley.Open();
        var view = Valley.Find("mailbox").ViewGameObject.Transform;
        // The cutscene borrows the building's own view as its hero, so name and parent are noted
        // to see them restored.
        var (name, parent) = (view.ObjectName, view.Parent);
        var lesson = Lessons.Begin($$"""
            select mailbox, cutscene samples/quests/hop with them as Place/Hero: { WaitForComplete: {{waits}}, cutsceneOffset: -2.5 0 6.5 }, wait for ever
            """);
        Play.Wait(0.3f);
        Assert.True(view.Position.Y > 0.3f);
        Assert.Equal(waits, lesson.Stage is TutorialActionPlayCutscene);
        Play.Wait(1.5f);
        Assert.Equal((name, parent, true), (view.ObjectName, view.Parent, view.SceneObject.ActiveInTree));
        Assert.Empty(SceneObject.All<TimelinePlayer>(hidden: true).FindAll(player => player.ObjectName.StartsWith("hop")));
        Assert.IsType<TutorialActionPause>(lesson.Stage);
    }

    [PlayTest(WithGameContent = true)]
    public void A_game_saved_during_a_cutscene_has_the_building_in_its_old_place()
    {
        Valley.Open();
        var place = Valley.Find("mailbox").Position;
        Lessons.Begin("select mailbox, cutscene samples/quests/hop with them as Place/Hero: { fromTarget: true }, wait for ever");
        Play.Wait(0.3f);
        // The reload comes 0.3 seconds into the hop, while the view is away from its place; the
        // entity's position must not take that over.
        Valley.Reload();
        Assert.Equal(place, Valley.Find("mailbox").Position);
    }

    [PlayTest(WithGameContent = true)]
    public void A_building_that_is_destroyed_during_a_cutscene_leaves_its_cells_free()
    {
        Valley.Open();
        var mailbox = Valley.Find("mailbox");
        var lesson = Lessons.Begin("select mailbox, cutscene samples/quests/hop with them as Place/Hero: { fromTarget: true }, wait for ever");
        Play.Wait(0.3f);
        // The view goes while the cutscene still has it, so Stop has nothing living to put back; a
        // map node that kept the dead view would be found by the scan below.
        mailbox.ViewObjectDestroy();
        lesson.Stop();
        Play.Frames(1);
        Assert.DoesNotContain(Map.Instance, static node => node.GetObjects().Exists(static thing => !EngineObject.IsAlive(thing)));
    }

    [PlayTest(WithGameContent = true)]
    public void A_lesson_waits_for_its_own_area_and_for_another_lesson()
    {
        Valley.Open();
        var waiting = Lessons.Begin("wait for area brook-meadow, wait for lesson samples/quests/lesson", "Waiting");
        Lessons.Begin("unlock area old-orchard", "Orchard");
        Assert.IsType<TutorialConditionAreaUnlocked>(waiting.Stage);
        waiting.Stop();

        var other = AssetStore.Load<SceneObject>("samples/quests/lesson").Clone(null).Get<Tutorial>();
        // Started anew, the lesson passes the area first and then stays until the other lesson
        // ends; a Stop counts as an end.
        waiting.Begin();
        Lessons.Begin("unlock area brook-meadow", "Meadow");
        other.Begin();
        Assert.IsType<TutorialConditionPlayCount>(waiting.Stage);
        other.Stop();
        Assert.False(waiting.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void The_bubble_of_a_goal_follows_its_progress()
    {
        Valley.Open();
        var goal = (QuestLogic)Lessons.Begin("gather apple 2").Stage;
        goal.SetIndicator(Valley.Find("tool-shed").ViewGameObject.Transform, true);
        Pantry.Give("apple 1");
        Play.Wait(0.6f);
        Assert.True(Play.Shows("1/2"));
    }

    [PlayTest(WithGameContent = true)]
    public void Pointers_stay_on_their_targets_in_every_frame()
    {
        Valley.Open();
        var barn = Valley.Find("barn");
        FloatingGUI.ArrowShow(this, barn, Vector3.UnitY);
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Close);
        Play.Press(new Vector2(600, 100));
        // Checked after each move of 25 pixels, up to 775, since a pointer that lags behind the
        // camera would be off only during the drag.
        for (var i = 1; i < 8; i++)
        {
            Play.MoveTo(new Vector2(600 + 25 * i, 100));
            Assert.True(Vector2.Distance(World.OnScreen(barn.Position + Vector3.UnitY), PointerOf(this)) < 1);
        }
        Play.Release();

        // When the target has left the screen to the right, the arrow waits near that edge, beside the buttons, and points there.
        GameCamera.Instance.ShowInstant(barn.Position - GameCamera.Transform.Right * 14);
        Play.Frames(2);
        Assert.Equal(GameLoop.ScreenSize.X - 100, PointerOf(this).X, 1f);
        // Unturned, the arrow points down; a quarter turn anticlockwise, about 90 degrees, points
        // it right.
        Assert.InRange(FloatingGUI.Get(this).Transform.LocalEuler.Z, 60, 120);

        // In a list of a window it is drawn above the window, and is unseen while its target is scrolled away.
        var list = Lessons.Template("""
            { use: interface/list, rect: { size: 300 200 }, children: { Content: { children: { A: { rect: { size: 200 150 } }, B: { rect: { size: 200 300 } } } } } }
            """).Clone(GUIManager.RectTransform);
        var row = (RectTransform)list.Transform.Find("Content/A");
        FloatingGUI.ArrowShow(this, row, new(1, 1, 0));
        var scrolled = (RectTransform)row.Parent;
        // Row A is 150 high: scrolled by 40 it keeps 110 in the list, by 200 it has left it. The
        // offset (1, 1) stands for the row's upper right corner, Rect.Max.
        foreach (var (scroll, isSeen) in (ReadOnlySpan<(float, bool)>)[(0, true), (40, true), (200, false)])
        {
            scrolled.AnchoredPosition = new(0, scroll);
            Play.Frames(1);
            var pointer = FloatingGUI.Get(this);
            Assert.Equal(isSeen, pointer.SceneObject.Get<Canvas>().Enabled);
            Assert.True(!isSeen || Vector3.Distance(row.ToWorld(new(row.Rect.Max, 0)), pointer.Transform.Position) < 0.01f);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Only_the_newest_pointer_is_displayed_unless_a_hand_is_busy()
    {
        Valley.Open();
        var (barn, cottage) = (Valley.Find("barn"), Valley.Find("cottage"));
        object first = new(), second = new();
        var mortal = new SceneObject("Owner");
        FloatingGUI.ArrowShow(first, barn);
        FloatingGUI.FrameShow(second, cottage);
        Assert.Equal([FloatingGUI.Get(second)], SceneObject.All<FloatingElement>());

        FloatingGUI.HandAppend(mortal, cottage);
        FloatingGUI.ArrowShow(first, barn);
        Assert.Equal([FloatingGUI.Get(mortal)], SceneObject.All<FloatingElement>());

        // The hand goes with its owner, and the arrow and the frame that it held back are both
        // displayed again.
        EngineObject.DestroyNow(mortal);
        Play.Wait(0.5f);
        Play.Look("frame-on-a-building");
        Assert.Equal(2, SceneObject.All<FloatingElement>().Count);
        // A pointer also goes when the view it stands at does, though its owner lives on.
        cottage.ViewObjectDestroy();
        Play.Frames(2);
        Assert.False(FloatingGUI.DoesExists(second));
    }

    /// <summary>
    /// Three cycles of about a second: the arrow is there at 2.8 seconds and gone at 3.4, when the
    /// lesson has moved on.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    public void An_arrow_that_is_waited_for_bounces_once_a_second_and_then_goes()
    {
        Valley.Open();
        var lesson = Lessons.Begin("select barn, arrow on it: { waitForAnimation: true, cycles: 3 }, wait for ever");
        Play.Wait(2.8f);
        Assert.True(FloatingGUI.DoesExists(lesson));
        Play.Wait(0.6f);
        Assert.False(FloatingGUI.DoesExists(lesson));
        Assert.IsType<TutorialActionPause>(lesson.Stage);
    }
}
