/*
 * Checks how an Animator plays a controller written as YAML: changes of state, events, fades,
 * switching off, loops and rest out of view. Make stores the Controller text, loads it and puts it
 * on a chest with a child named Lid and a Gauge. Tests then set parameters or call Play and
 * CrossFade, let frames pass and read Gauge.Value, the turn of the lid or the current state.
 * Expected values follow from the linear keys, with ranges wide enough for a few frames more or
 * less.
 */
namespace Cloverfold.Tests;

public class AnimatorTests
{
    /// <summary>
    /// The names in this text are bound to the scene: Gauge.Value, Note and Finish to the
    /// component, and Lid to the child that Make creates. Open lasts 1 second by its last keys, so
    /// its value at time t is 1 + 2t.
    /// </summary>
    const string Controller = """
        !AnimController
        parameters: { open: false, hit: trigger }
        Closed:
          Gauge.Value: 0
          to: { Open: open }
        Open:
          Gauge.Value: 1 > 3@1 linear
          Lid/turn: 0 > 90@1 linear
          events: { 0.5: Note half }
          end: Finish
          to: { Closed: not open }
        Hurt:
          length: 0.2
          to: { Closed: end }
        any: { Hurt: hit }
        """;

    [PlayTest]
    public void A_parameter_acts_at_the_next_step_and_a_keyed_field_is_there_after_the_frame()
    {
        var (animator, gauge) = Make();
        Play.Frames(2);
        animator.SetBool("open", true);
        Assert.True(animator.Current().Is("Closed"));
        Play.Frames(1);
        Assert.True(animator.Current().Is("Open"));
        // Gauge copies its value in AfterFrame, so equality shows that the animator had already
        // written it by then.
        Assert.Equal(gauge.Value, gauge.SeenAfterFrame);
        Assert.InRange(gauge.Value, 1, 1.1f);
        Play.Wait(0.5f);
        Assert.InRange(gauge.Value, 1.95f, 2.15f);
        Assert.InRange(animator.Transform.Find("Lid")!.LocalEuler.Z, 43, 52);
        animator.SetBool("open", false);
        Play.Frames(1);
        Assert.Equal(0, gauge.Value);
        // Closed has no line for the lid, so the turn must fall back to what it was before Open
        // moved it.
        Assert.Equal(0, animator.Transform.Find("Lid")!.LocalEuler.Z, 3);
    }

    [PlayTest]
    public void A_clip_calls_methods_on_its_way_and_at_its_end_once()
    {
        var (animator, gauge) = Make();
        animator.SetBool("open", true);
        Play.Wait(3);
        Assert.Equal(["half", "finish"], gauge.Notes);
        // Time runs on past the end of a clip that does not loop: 3 seconds of a 1 second clip
        // give about 3. The end event must still come only once.
        Assert.InRange(animator.Current().NormalizedTime, 2.8f, 3.1f);
    }

    [PlayTest]
    public void Advancing_by_nothing_after_play_shows_the_pose_at_once()
    {
        var (animator, gauge) = Make();
        animator.SetBool("open", true);
        animator.Play("Open", 0, 0.5f);
        animator.Advance(0);
        Assert.Equal(2, gauge.Value, 3);
        // Play without a time, for the state already playing, does not start it again. The value
        // stays at 2 instead of going back to 1.
        animator.Play("Open");
        animator.Advance(0);
        Assert.Equal(2, gauge.Value, 3);
    }

    [PlayTest]
    public void A_trigger_waits_until_a_way_takes_it_and_a_state_leads_on_at_its_end()
    {
        var (animator, _) = Make();
        animator.SetTrigger("hit");
        Play.Frames(1);
        Assert.True(animator.Current().Is("Hurt"));
        // Hurt lasts 0.2 seconds. Back in Closed, a trigger that had not been used up would lead
        // to Hurt again through the any line.
        Play.Wait(0.25f);
        Assert.True(animator.Current().Is("Closed"));
    }

    [PlayTest]
    public void A_cross_fade_tells_the_next_state_and_leads_there_smoothly()
    {
        var (animator, gauge) = Make();
        animator.Advance(0);
        // Open would be left again at once through its way back if the parameter were false.
        animator.SetBool("open", true);
        animator.CrossFade("Open", 0.4f);
        Play.Wait(0.2f);
        Assert.True(animator.Current().Is("Closed") && animator.Next().Is("Open") && animator.InTransition());
        // Halfway through the fade, Closed gives 0 and Open 1 + 2 * 0.2 = 1.4, so equal weights
        // make 0.7.
        Assert.InRange(gauge.Value, 0.5f, 0.9f);
        Play.Wait(0.25f);
        Assert.True(animator.Current().Is("Open") && animator.Next().Length == 0);
    }

    [PlayTest]
    public void Switched_off_and_on_it_starts_anew_from_a_clean_object_unless_it_keeps_its_state()
    {
        var (animator, _) = Make();
        var lid = animator.Transform.Find("Lid")!;
        animator.SetBool("open", true);
        Play.Wait(0.5f);
        animator.SceneObject.SetActive(false);
        // The lid is back at once, without a frame in between, so whoever switches the object on
        // again finds its first pose.
        Assert.Equal(0, lid.LocalEuler.Z, 3);
        animator.SceneObject.SetActive(true);
        Assert.True(animator.Current().Is("Closed"));

        animator.KeepStateWhenOff = true;
        animator.SetBool("open", true);
        Play.Wait(0.5f);
        animator.SceneObject.SetActive(false);
        animator.SceneObject.SetActive(true);
        Assert.True(animator.Current().Is("Open"));
    }

    [PlayTest]
    public void Relative_lines_leave_room_for_what_the_game_moves_and_mirrors()
    {
        Content.Write("hop.yaml", """
            !AnimController
            Hop: { loop: true, length: 1, move: 0 0 > 0 4 > 0 0, scale: 1 > -1 > 1 }
            """);
        var hopper = new SceneObject("Hopper");
        hopper.Transform.LocalScale = new Vector3(-3, 3, 1);
        hopper.Add<Animator>().Controller = AssetStore.Load<AnimController>("hop");
        Play.Wait(0.5f);
        // The sum is made on a position that already contains the hop. The animator must take the
        // 10 as the game's own and later remove just its own offset.
        hopper.Transform.LocalPosition += new Vector3(10, 0, 0);
        Play.Wait(0.5f);
        Assert.Equal(10, hopper.Transform.LocalPosition.X, 3);
        Assert.InRange(hopper.Transform.LocalPosition.Y, 0, 0.2f);
        // The clip multiplies the scale, so the mirrored -3 returns with its sign after the clip
        // has gone through -1.
        Assert.InRange(hopper.Transform.LocalScale.X, -3, -2.8f);
        Assert.InRange(hopper.Transform.LocalScale.Y, 2.8f, 3);
    }

    [PlayTest]
    public void A_loop_that_has_run_for_a_week_still_moves_in_every_frame()
    {
        var (animator, gauge) = Make();
        Content.Write("mill.yaml", "!AnimController\nTurn: { loop: true, Gauge.Value: 0 > 1@1 linear }");
        animator.Controller = AssetStore.Load<AnimController>("mill");
        Play.Frames(2);
        // One frame lasts a whole week. A float near 604800 has steps of 1/16 second, coarser than
        // a frame of 1/60, so time kept that way would make the loop stand still and jump.
        GameLoop.Frame(7 * 86400);
        for (var frame = 0; frame < 30; frame++)
        {
            var before = gauge.Value;
            Play.Frames(1);
            // Adding 1 before the remainder covers the wrap, since % keeps the sign in C#: from
            // 0.99 to 0.0067 gives 0.0167, as in any other frame.
            Assert.Equal(1 / 60f, (gauge.Value - before + 1) % 1, 0.001f);
        }
    }

    [PlayTest]
    public void Mistakes_are_reported_with_the_nearest_names()
    {
        Content.Write("wrong.yaml", """
            !AnimController
            parameters: { walking: false }
            Idle: { Gauge.Valve: 1, to: { Walk: wlking, Wolk: walking } }
            Walk: { scale: big }
            """);
        AssetStore.Load<AnimController>("wrong");
        // Valve, wlking and Wolk are misspelt, so the messages must offer the names that exist.
        // Contains minds upper and lower case, so walking does not pass for Walk.
        foreach (string part in new[] { "Value", "walking", "Walk", "big" })
            Assert.Contains(Content.Problems, problem => problem.Contains(part) && problem.Contains("wrong.yaml"));
    }

    [PlayTest]
    public void An_animator_out_of_view_skips_frames_of_a_loop_but_keeps_its_time_and_answers_at_once()
    {
        var stage = new Stage();
        var (animator, gauge) = Make();
        Content.Write("mill.yaml", """
            !AnimController
            parameters: { stop: false }
            Turn: { loop: true, Gauge.Value: 0 > 1@1 linear, to: { Stand: stop } }
            Stand: { Gauge.Value: 5 }
            """);
        animator.Controller = AssetStore.Load<AnimController>("mill");
        animator.RestsWithout = stage.Add(1);
        stage.Camera.Transform.Position += new Vector3(1000, 0, 0);
        Play.Frames(70);
        var values = new HashSet<float>();
        for (var i = 0; i < 32; i++, Play.Frames(1))
            values.Add(gauge.Value);
        // So few different values in 32 frames mean that the pose is written only about every 16
        // frames.
        Assert.InRange(values.Count, 2, 3);

        stage.Camera.Transform.Position -= new Vector3(1000, 0, 0);
        Play.Frames(2);
        // By now 70 + 32 + 2 = 104 frames have passed. That is 1 and 44/60 seconds, so the loop
        // stands at 44/60 as if it had never rested.
        Assert.Equal(44 / 60f, gauge.Value, 0.02f);

        stage.Camera.Transform.Position += new Vector3(1000, 0, 0);
        Play.Frames(3);
        // The change must show after one frame, although the resting animator would otherwise skip
        // it.
        animator.SetBool("stop", true);
        Play.Frames(1);
        Assert.Equal(5, gauge.Value);
    }

    static (Animator, Gauge) Make()
    {
        Content.Write("chest.yaml", Controller);
        var chest = new SceneObject("Chest");
        new SceneObject("Lid").Transform.SetParent(chest.Transform, false);
        var gauge = chest.Add<Gauge>();
        var animator = chest.Add<Animator>();
        animator.Controller = AssetStore.Load<AnimController>("chest");
        Assert.NotNull(animator.Controller);
        return (animator, gauge);
    }
}
