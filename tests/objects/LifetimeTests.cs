namespace Cloverfold.Tests;

public class LifetimeTests
{
    [PlayTest]
    public void Activation_creates_and_enables_by_order_then_parents_first_and_starts_later()
    {
        var top = Probe.Asleep("top");
        var child = Probe.Asleep("child", top);
        Probe.Asleep("below", child);
        Probe.Asleep("early", top, typeof(EarlyProbe));
        Assert.Equal("", Probe.Take());

        top.WakeUp();
        Assert.Equal("early created, early enabled, top created, top enabled, child created, child enabled, below created, below enabled", Probe.Take());

        GameLoop.Frame(0.01f);
        Assert.Equal("early started, top started, child started, below started, early frame, top frame, child frame, below frame", Probe.Take());

        child.SceneObject.SetActive(false);
        child.SceneObject.SetActive(true);
        Assert.Equal("child disabled, below disabled, child enabled, below enabled", Probe.Take());
    }

    [PlayTest]
    public void An_object_that_hides_itself_when_created_can_be_shown_again_by_its_own_handler()
    {
        Action show = null;
        Probe.Do["window created"] = window =>
        {
            show = () => window.SceneObject.SetActive(true);
            window.SceneObject.SetActive(false);
        };
        var window = Probe.Asleep("window");
        window.WakeUp();
        GameLoop.Frame(0.01f);
        Assert.Equal("window created", Probe.Take());

        show();
        Assert.Equal("window enabled", Probe.Take());
    }

    [PlayTest]
    public void A_parent_can_switch_a_child_off_before_it_is_created()
    {
        var top = Probe.Asleep("top");
        var child = Probe.Asleep("child", top);
        Probe.Do["top created"] = _ => child.SceneObject.SetActive(false);
        top.WakeUp();
        Assert.Equal("top created, top enabled", Probe.Take());
    }

    [PlayTest]
    public void Whatever_callbacks_do_to_objects_each_component_keeps_its_order()
    {
        for (var seed = 0; seed < 3000 && Meddler.Faults.Count == 0; seed++)
        {
            Meddler.Begin(seed);
            for (var frame = 0; frame < 20; frame++)
            {
                Meddler.Meddle();
                Meddler.Meddle();
                GameLoop.Frame(0.02f);
                Meddler.CheckAll();
            }
            SceneTree.Active.Unload();
            SceneTree.Active = new SceneTree("");
        }
        Assert.Empty(Meddler.Faults);
    }

    [PlayTest]
    public void What_a_last_callback_moves_out_of_a_destroyed_tree_lives_on()
    {
        var top = Probe.Asleep("top");
        var child = Probe.Asleep("child", top);
        top.WakeUp();
        Probe.Do["top destroyed"] = _ => child.Transform.SetParent(null, true);
        Probe.Take();
        EngineObject.DestroyNow(top.SceneObject);
        Assert.Equal("top disabled, child disabled, top destroyed, child enabled", Probe.Take());
        Assert.True(child != null);
    }

    [PlayTest]
    public void A_component_switched_off_is_created_but_neither_enabled_nor_run()
    {
        var quiet = Probe.Asleep("quiet");
        quiet.Enabled = false;
        quiet.WakeUp();
        GameLoop.Frame(0.01f);
        Assert.Equal("quiet created", Probe.Take());
        quiet.Enabled = true;
        GameLoop.Frame(0.01f);
        Assert.Equal("quiet enabled, quiet started, quiet frame", Probe.Take());
    }

    [PlayTest]
    public void A_second_singleton_that_destroys_itself_when_created_is_never_switched_on_or_off()
    {
        Probe.Do["second created"] = second => EngineObject.Destroy(second.SceneObject);
        var second = Probe.Asleep("second");
        second.WakeUp();
        Assert.True(second != null);
        GameLoop.Frame(0.01f);
        Assert.True(second == null);
        Assert.Equal("second created, second destroyed", Probe.Take());
    }

    [PlayTest]
    public void An_object_destroyed_at_once_in_a_callback_spares_its_siblings_theirs()
    {
        var top = Probe.Asleep("top");
        var first = Probe.Asleep("first", top);
        Probe.Asleep("child", first);
        Probe.Asleep("second", top);
        Probe.Do["first enabled"] = self => EngineObject.DestroyNow(self.SceneObject);
        top.WakeUp();
        Assert.Equal("top created, top enabled, first created, first enabled, first disabled, first destroyed, second created, second enabled", Probe.Take());
        Assert.Equal(1, top.Transform.ChildCount);

        Probe.Do["top frame"] = self => EngineObject.DestroyNow(self.SceneObject);
        GameLoop.Frame(0.01f);
        Assert.Equal("top started, second started, top frame, top disabled, second disabled, top destroyed, second destroyed", Probe.Take());
    }

    [PlayTest]
    public void A_destroyed_component_is_none_everywhere_but_stays_a_key()
    {
        var probe = new SceneObject("x").Add<Probe>();
        object held = probe;
        var notes = new Dictionary<EngineObject, string> { [probe] = "found" };
        EngineObject.DestroyNow(probe);
        Assert.True(probe == null);
        Assert.False(probe ? true : false);
        Assert.False(EngineObject.IsAlive(held));
        Assert.Equal("found", notes[probe]);
        Assert.Null(SceneObject.First<Probe>(hidden: true));
    }

    [PlayTest]
    public void Delayed_destruction_waits_for_scaled_time()
    {
        var thing = new SceneObject("x");
        EngineObject.Destroy(thing, 1);
        FrameTime.Scale = 0;
        GameLoop.Frame(5);
        FrameTime.Scale = 1;
        GameLoop.Frame(0.9f);
        Assert.True(thing != null);
        GameLoop.Frame(0.2f);
        Assert.True(thing == null);
    }

    [PlayTest]
    public void An_unloaded_scene_tells_everything_of_its_end_and_kept_objects_stay()
    {
        var tree = new SceneTree("level");
        var gone = Probe.Asleep("gone");
        Probe.Asleep("hidden", gone).SceneObject.SetActive(false);
        var kept = Probe.Asleep("kept");
        tree.Add([gone.SceneObject, kept.SceneObject]);
        kept.SceneObject.KeepAcrossScenes();
        Probe.Take();
        tree.Unload();
        Assert.Equal("gone disabled, gone destroyed", Probe.Take());
        Assert.True(kept != null && kept.IsActiveAndEnabled);
    }

    [PlayTest]
    public void Moving_below_an_inactive_parent_switches_off_and_away_from_it_on()
    {
        var off = new SceneObject("off");
        off.SetActive(false);
        var probe = new SceneObject("x").Add<Probe>();
        Probe.Take();
        probe.Transform.Parent = off.Transform;
        probe.Transform.Parent = null;
        Assert.Equal("x disabled, x enabled", Probe.Take());
    }

    [PlayTest]
    public void Cloning_an_active_template_wakes_the_copy_in_its_place_and_a_sleeping_copy_runs_nothing()
    {
        var template = Probe.Asleep("tree");
        Probe.Asleep("leaf", template);
        template.Transform.LocalScale = new(2);
        var parent = new SceneObject("parent").Transform;
        parent.Position = new(1, 0, 0);
        Vector3 seen = default;
        Probe.Do["tree created"] = self => seen = self.Transform.Position;

        var sleeping = template.SceneObject.Clone(parent, active: false);
        Assert.Equal("", Probe.Take());
        var copy = EngineObject.Clone(template);
        Assert.Equal("tree created, tree enabled, leaf created, leaf enabled", Probe.Take());
        template.SceneObject.Clone(parent, position: new(3, 0, 0));

        Assert.Equal(new(3, 0, 0), seen);
        Assert.Equal(new(1, 0, 0), sleeping.Transform.Position);
        Assert.Equal("tree", copy.ObjectName);
        Assert.Equal(new(2), copy.Transform.LocalScale);
        Assert.False(template.SceneObject.ActiveInTree);
        Assert.True(template.SceneObject.ActiveSelf);
    }

    [PlayTest]
    public void Quitting_pauses_and_tells_all_before_anything_is_destroyed()
    {
        new SceneObject("x").Add<Probe>();
        new SceneObject("y").Add<Saver>();
        Probe.Take();
        GameLoop.Quit();
        Assert.Equal("paused True, quitting, x disabled, x destroyed", Probe.Take());
    }

    class Saver : SceneComponent
    {
        protected override void WhenPaused(bool paused) => Probe.Log.Add($"paused {paused}");
        protected override void WhenQuitting() => Probe.Log.Add("quitting");
    }

    [PlayTest]
    public void A_forgotten_reference_to_a_destroyed_picture_keeps_nothing_else_of_its_window_in_memory()
    {
        var (forgotten, others) = CloseWindow();
        Play.Frames(3);
        GC.Collect();
        Assert.DoesNotContain(others, static other => other.IsAlive);
        GC.KeepAlive(forgotten);
    }

    // A method of its own, because a temporary of the test's method could keep the window alive.
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    static (Image, List<WeakReference>) CloseWindow()
    {
        var window = new SceneObject("Window", typeof(Canvas));
        var pictures = new List<Image>();
        for (var i = 0; i < 2; i++)
        {
            pictures.Add(new SceneObject("Picture", typeof(Image), typeof(Animator)).Get<Image>());
            pictures[i].Transform.SetParent(window.Transform, false);
        }
        Play.Frames(1);
        List<WeakReference> others = [new(window), new(window.Get<Canvas>()), new(pictures[1]), new(pictures[0].SceneObject.Get<Animator>())];
        EngineObject.DestroyNow(window);
        return (pictures[0], others);
    }

    [PlayTest]
    public void A_device_that_still_holds_the_list_of_a_former_camera_keeps_nothing_of_its_scene_in_memory()
    {
        var (list, picture) = LeaveScene();
        Play.Frames(3);
        GC.Collect();
        Assert.False(picture.IsAlive);
        GC.KeepAlive(list);
    }

    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    static (DrawList, WeakReference) LeaveScene()
    {
        var stage = new Stage();
        var picture = stage.Add(1);
        Assert.Equal([1], stage.Draw());
        EngineObject.DestroyNow(picture.SceneObject);
        EngineObject.DestroyNow(stage.Camera.SceneObject);
        return (stage.Camera.List, new(picture));
    }
}
