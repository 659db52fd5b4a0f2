/*
 * Tests the small components that animate, show, throw and spawn things. Each test builds its own
 * objects, in code or from written text, lets time pass with Play.Wait or Play.Frames, and then
 * reads transforms, texts or active flags. The waits add up within a test and are chosen to fall
 * clearly before or after a turning point, so changing one wait shifts the later checks as well.
 * Several tests hide and show an object halfway, since that is where leftover state would show.
 */
namespace Cloverfold.Tests;

public class AnimationHelperTests
{
    [PlayTest]
    public void A_counter_counts_up_and_ends_exactly()
    {
        var label = new SceneObject("Label", typeof(RectTransform), typeof(Text), typeof(CounterTextAnimated));
        var counter = label.Get<CounterTextAnimated>();
        var ended = 0;
        counter.Set(0, 6543, _ => ended++);
        Play.Wait(0.8f);
        // Spaces are taken out because they may separate groups of digits, which int.Parse would
        // refuse.
        Assert.InRange(int.Parse(label.Get<Text>().text.Replace(" ", "")), 1000, 6000);
        Play.Wait(1);
        Assert.Equal((6543d.ToStringShortened(), 1), (label.Get<Text>().text, ended));
        counter.Set(0, 9, null);
        // Has to stop the count to 9 that has just begun; otherwise the label would show 9 after
        // the wait.
        counter.SetWithoutAnimation(7);
        Play.Wait(1);
        Assert.Equal("7", label.Get<Text>().text);
    }

    [PlayTest]
    public void A_thing_hidden_while_it_pops_up_keeps_its_size()
    {
        var tree = new SceneObject("Tree");
        // Hidden before the components are added, so that the first pop starts only when the size
        // of 2 is already set.
        tree.SetActive(false);
        tree.Transform.LocalScale = new(2, 2, 1);
        tree.Add<Billboard>();
        tree.Add<PopOnEnable>();
        // Each round breaks off a pop while the thing is still small. If that size were taken for
        // the real one, the thing would shrink from round to round.
        for (var i = 0; i < 3; i++)
        {
            tree.SetActive(true);
            Play.Wait(0.1f);
            tree.SetActive(false);
        }
        tree.SetActive(true);
        // The pop starts at a fifth of the size, 0.2 * 2, and does so at once, without a frame
        // being played.
        Assert.Equal(0.4f, tree.Transform.LocalScale.X, 0.001f);
        Play.Wait(0.5f);
        Assert.Equal(new Vector3(2, 2, 1), tree.Transform.LocalScale);
    }

    [PlayTest]
    public void A_thing_hidden_in_the_middle_of_a_jump_is_on_the_ground_when_it_comes_back()
    {
        var frog = new SceneObject("Frog", typeof(AnimJumping));
        frog.Transform.LocalPosition = new(3, 0, 0);
        while (frog.Transform.LocalPosition.Y == 0)
            Play.Frames(1);
        frog.SetActive(false);
        // No frame is played after hiding, so the hiding itself must put Y back to 0, and X has to
        // stay at 3.
        Assert.Equal(new Vector3(3, 0, 0), frog.Transform.LocalPosition);
    }

    [PlayTest]
    public void A_clip_picks_the_child_that_is_shown()
    {
        var sign = new SceneObject("Sign");
        foreach (var name in new[] { "A", "B" })
            new SceneObject(name).Transform.SetParent(sign.Transform, false);
        var switcher = sign.Add<GameObjectSwitcher>();
        // Plays a frame first to let the switcher act. Both names are joined, so two visible
        // children would give "AB" and none gives an empty string.
        string Shown()
        {
            Play.Frames(1);
            return (sign.FindChild("A").ActiveSelf ? "A" : "") + (sign.FindChild("B").ActiveSelf ? "B" : "");
        }
        Assert.Equal("", Shown());
        switcher.objectIndexSerialized = 600;
        Assert.Equal("B", Shown());
        switcher.objectIndexSerialized = 400;
        Assert.Equal("B", Shown());
        switcher.ObjectIndex = 0;
        Assert.Equal("A", Shown());
        // Setting ObjectIndex writes the serialized number as well, so a clip and code work on the
        // same value.
        Assert.Equal(150, switcher.objectIndexSerialized);
    }

    [PlayTest]
    public void A_thrown_thing_bounces_fades_and_is_gone()
    {
        var log = new SceneObject("Log", typeof(SpritePainter));
        log.Transform.Position = new(0, 1, 0);
        var thrown = log.Add<ObjectParticle>();
        (thrown.Life, thrown.Speed, thrown.Gravity, thrown.UseBounce) = (2, new(1, 0, 0), new(0, -10, 0), true);
        // From height 1 with gravity 10 the log lands after about 0.45 s, so at 0.5 s it is on its
        // way up again. Without the bounce its speed would be about -5.
        Play.Wait(0.5f);
        Assert.True(thrown.Speed.Y > 0);
        Assert.Equal(1, log.Get<SpritePainter>().Color.A);
        // Now 1.75 s of the 2 s of life are over, and the colour is about half faded.
        Play.Wait(1.25f);
        Assert.InRange(log.Get<SpritePainter>().Color.A, 0.4f, 0.6f);
        Play.Wait(0.5f);
        // The variable still holds its reference, so this relies on the == of SceneObject, which
        // counts a destroyed object as null.
        Assert.True(log == null);
    }

    [PlayTest]
    public void An_effect_returns_to_its_pool()
    {
        Content.Open("Puff.yaml", "Particles: { Duration: 3, StartLifetime: 1..2 }\n", "Spark.yaml", "Particles: { Duration: 1 }\n",
            "particles.yaml", "ObjectPool: { Templates: [ Puff, Spark ] }\n");
        var pool = AssetStore.Load<SceneObject>("particles").Clone(null);
        Play.Frames(1);
        Effects.Play(new(1, 2, 3), "Puff");
        Effects.Play(default, "Spark");
        SceneObject puff = pool.FindChild("Puff"), spark = pool.FindChild("Spark");
        Assert.Equal(new Vector3(1, 2, 3), puff.Transform.Position);
        // Puff emits for 3 s and its particles live for up to 2 s more, so at 4.2 s it must still
        // be active. It may go only after 5 s, and the next check is at 5.2 s.
        Play.Wait(4.2f);
        Assert.Equal((true, false), (puff.ActiveSelf, spark.ActiveSelf));
        Play.Wait(1);
        Assert.False(puff.ActiveSelf);
    }

    [PlayTest]
    public void A_spawner_hidden_in_time_spawns_nothing()
    {
        Content.Open("Lamp.yaml", "{}");
        var post = new SceneObject("Post");
        // Hidden while the spawner is set up, so that its delay starts with the right values.
        post.SetActive(false);
        var spawner = post.Add<PrefabSpawner>();
        (spawner.Prefab, spawner.SpawnDelay, spawner.DespawnOnDisable) = (AssetStore.Load<SceneObject>("Lamp"), 2, true);
        post.SetActive(true);
        Play.Wait(1);
        post.SetActive(false);
        Play.Wait(2);
        post.SetActive(true);
        // The delay starts anew with each showing. If the 1 s from before were added to these 1.5
        // s, the lamp would already be here.
        Play.Wait(1.5f);
        Assert.Null(post.FindChild("Lamp"));
        Play.Wait(1);
        var lamp = post.FindChild("Lamp");
        Assert.True(lamp.ActiveInTree);
        post.SetActive(false);
        Assert.Null(post.FindChild("Lamp"));
        post.SetActive(true);
        Play.Wait(2.1f);
        // The same object comes back, not a new clone.
        Assert.Same(lamp, post.FindChild("Lamp"));
    }

    [PlayTest]
    public void Clips_and_their_events_drive_other_animators_and_particles()
    {
        // The X of an object tells its state: Rest adds 0, Ringing 1 and Open 2. Ringing and Open
        // lead nowhere, so only a reset or a direct switch gets out of them.
        Content.Open("bell.yaml", """
            !AnimController
            parameters: { Ring: trigger, isOpen: false }
            Rest: { length: 1, move: 0 0, to: { Ringing: Ring, Open: isOpen } }
            Ringing: { length: 1, move: 1 0 }
            Open: { length: 1, move: 2 0 }
            """);
        var root = Written.Object("""
            AnimatorEventReciever: {}
            AnimatorEventListener:
              eventReciever: .
              animator: Bell
              keys: [ !AnimatorEventListener.EventTriggerKey { eventName: ring, paramName: Ring } ]
            AnimationInAnimation: { animators: [ Door ] }
            AnimatorParticleController: { PlayAtTarget: Door }
            children:
              Bell: { Animator: { Controller: bell }, AnimatorResetter: { resetToDefaultState: true, defaultStates: [ Rest ] } }
              Door: { place: { at: 5 0 0 }, Animator: { Controller: bell } }
              Dust: { Particles: { PlayWhenEnabled: false } }
            """);
        var (bell, door) = (root.Transform.Find("Bell"), root.Transform.Find("Door"));
        root.Get<AnimatorEventReciever>().MakeEvent("ring");
        root.Get<AnimationInAnimation>().SetBoolOn("isOpen");
        root.Get<AnimatorParticleController>().PlayParticles();
        Assert.Equal((true, door.Position), (root.GetBelow<Particles>().IsPlaying, root.GetBelow<Particles>().Transform.Position));
        Play.Frames(3);
        // The event set the trigger on the bell, which gives 1. The door stands at 5 and its open
        // state adds 2.
        Assert.Equal((1, 7), (bell.LocalPosition.X, door.LocalPosition.X));

        bell.SceneObject.SetActive(false);
        bell.SceneObject.SetActive(true);
        root.Get<AnimationInAnimation>().SwitchAnimation("Ringing");
        root.Get<AnimatorParticleController>().StopParticles();
        Play.Frames(3);
        // Being shown again put the bell back to Rest. The door went straight from Open to
        // Ringing, 5 + 1, although no transition joins them.
        Assert.Equal((0, 6, false), (bell.LocalPosition.X, door.LocalPosition.X, root.GetBelow<Particles>().IsPlaying));
    }

    [PlayTest]
    public void Single_clips_play_without_a_controller_and_again_when_shown_again()
    {
        Content.Open("grow.yaml", "!AnimClip { length: 1, scale: 1 > 2 }", "move.yaml", "!AnimClip { length: 1, move: 0 0 > 8 0 }");
        var root = Written.Object("""
            children:
              Simple: { Animator: {}, SimpleAnimator: { Clips: [ grow, move ] } }
              Shown: { ClipPlayer: { Clips: [ grow ], PlayWhenEnabled: false }, AnimateWhenShow: {} }
              Random: { ClipPlayer: { Clips: [ grow ] }, AnimationsRandomize: { SpeedRange: 2 2 } }
            """);
        var (simple, shown) = (root.GetBelow<SimpleAnimator>(), root.Transform.Find("Shown"));
        Play.Wait(0.5f);
        Assert.InRange(simple.Transform.LocalScale.X, 1.4f, 1.6f);
        // Still at its first size, since PlayWhenEnabled is off. The clip starts when the object
        // is hidden and shown again below.
        Assert.Equal(1, shown.LocalScale.X);
        Assert.False(simple.Play("gone"));
        Assert.True(simple.Play("move"));
        shown.SceneObject.SetActive(false);
        shown.SceneObject.SetActive(true);
        Play.Wait(0.5f);
        Assert.InRange(simple.Transform.LocalPosition.X, 3, 5);
        Assert.InRange(shown.LocalScale.X, 1.4f, 1.6f);
        // A range from 2 to 2 leaves nothing to chance, so the speed can be compared exactly.
        Assert.Equal(2, root.Transform.Find("Random").SceneObject.Get<ClipPlayer>().Speed);
    }

    public class Film : WindowBase;

    [PlayTest]
    public void The_clock_of_a_film_runs_while_its_window_is_open_and_starts_again()
    {
        StartServices();
        var film = Written.Object("AnimationHelperTests.Film: {}\nchildren: { Clock: { Text: {}, TimerInAnimation: { timeText: Clock, fullTime: 90 } } }").Get<Film>();
        var (clock, text) = (film.SceneObject.GetBelow<TimerInAnimation>(), film.SceneObject.GetBelow<Text>());
        film.Open();
        var seen = new List<string>();
        // The second round must begin at 90 again and not go on from 88.
        for (var start = 0; start < 2; start++)
        {
            clock.StartTimer();
            Note();
            Play.Wait(2.1f);
            Note();
        }
        film.Close();
        // The object is active again but the window was not opened, so the clock must stay at its
        // full time.
        film.SceneObject.SetActive(true);
        clock.StartTimer();
        Play.Wait(2.1f);
        Note();
        var (full, later) = (Language.SecToTime(90), Language.SecToTime(88));
        Assert.Equal([full, later, full, later, full], seen);

        void Note() => seen.Add(text.text);
    }
}
