namespace Cloverfold.Tests;

public class CoroutineTests
{
    static readonly List<string> log = [];

    static string Take()
    {
        var all = string.Join(", ", log);
        log.Clear();
        return all;
    }

    static Probe Runner() => new SceneObject("x").Add<Probe>();

    static IEnumerator Count(string name, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            log.Add(name + i);
            yield return i % 2 == 0 ? null : 5L;
        }
        log.Add(name + " ends");
    }

    [PlayTest]
    public void One_yield_is_one_frame_wherever_the_routine_was_started()
    {
        var runner = Runner();
        runner.StartCoroutine(Count("outside ", 2));
        Probe.Do["x frame"] = _ => { Probe.Do.Clear(); runner.StartCoroutine(Count("inside ", 2)); };
        Assert.Equal("outside 0", Take());
        GameLoop.Frame(0.01f);
        Assert.Equal("inside 0, outside 1", Take());
        GameLoop.Frame(0.01f);
        Assert.Equal("outside  ends, inside 1", Take());
    }

    [PlayTest]
    public void Waiting_for_another_routine_costs_no_frame_of_its_own()
    {
        var runner = Runner();
        IEnumerator Outer()
        {
            yield return runner.StartCoroutine(Count("a", 1));
            yield return Count("b", 1);
            yield return Count("c", 0);
            log.Add("end");
        }
        runner.StartCoroutine(Outer());
        GameLoop.Frame(0.01f);
        GameLoop.Frame(0.01f);
        Assert.Equal("a0, a ends, b0, b ends, c ends, end", Take());
    }

    [PlayTest]
    public void A_routine_can_stop_all_of_its_component_and_start_a_new_one()
    {
        var runner = Runner();
        IEnumerator Restart()
        {
            yield return null;
            runner.StopAllCoroutines();
            runner.StartCoroutine(Count("new", 1));
            log.Add("step finished");
            yield return null;
            log.Add("never");
        }
        runner.StartCoroutine(Restart());
        runner.StartCoroutine(Count("old", 9), "old");
        Take();
        for (int i = 0; i < 3; i++)
            GameLoop.Frame(0.01f);
        Assert.Equal("new0, step finished, new ends", Take());
    }

    [PlayTest]
    public void Routines_end_with_the_activity_of_their_object_and_not_with_the_switch_of_their_component()
    {
        var runner = Runner();
        var routine = runner.StartCoroutine(Count("a", 9));
        runner.Enabled = false;
        GameLoop.Frame(0.01f);
        Assert.Equal("a0, a1", Take());
        runner.SceneObject.SetActive(false);
        Assert.False(routine.IsRunning);
        Assert.Null(runner.StartCoroutine(Count("b", 9)));
        runner.SceneObject.SetActive(true);
        GameLoop.Frame(0.01f);
        runner.StopCoroutine(routine);
        runner.StopCoroutine((Coroutine)null);
        Assert.Equal("", Take());
    }

    [PlayTest]
    public void A_waiter_goes_on_when_the_other_routine_is_stopped_by_name()
    {
        var runner = Runner();
        IEnumerator Outer()
        {
            yield return runner.StartCoroutine(Count("a", 9), "inner");
            log.Add("end");
        }
        runner.StartCoroutine(Outer());
        runner.StopCoroutine("inner");
        GameLoop.Frame(0.01f);
        Assert.Equal("a0, end", Take());
    }

    [PlayTest]
    public void Seconds_follow_the_time_scale_and_real_seconds_do_not()
    {
        var runner = Runner();
        IEnumerator Wait(object wait, string name)
        {
            yield return wait;
            log.Add(name);
        }
        FrameTime.Scale = 0;
        runner.StartCoroutine(Wait(Yield.Seconds(1), "scaled"));
        runner.StartCoroutine(Wait(Yield.RealSeconds(1), "real"));
        GameLoop.Frame(0.5f);
        Assert.Equal("", Take());
        GameLoop.Frame(0.6f);
        Assert.Equal("real", Take());
        FrameTime.Scale = 2;
        GameLoop.Frame(0.6f);
        Assert.Equal("scaled", Take());
    }

    [PlayTest]
    public void A_frame_end_routine_sees_what_the_frame_did_and_its_changes_are_seen_in_the_next()
    {
        int drawn = 0, state = 0;
        GameLoop.Add(FramePhase.Drawing, 0, () => drawn = state);
        var runner = Runner();
        IEnumerator AtEnd()
        {
            yield return Yield.FrameEnd;
            log.Add($"drawn {drawn}");
            state = 2;
        }
        Probe.Do["x frame"] = _ => state = Math.Max(state, 1);
        runner.StartCoroutine(AtEnd());
        GameLoop.Frame(0.01f);
        Assert.Equal("drawn 1", Take());
        GameLoop.Frame(0.01f);
        Assert.Equal(2, drawn);
    }

    [PlayTest]
    public void Faults_are_logged_and_stop_nothing_else()
    {
        int faults = 0;
        EngineLog.Written += (_, _, level) => faults += level == LogLevel.Exception ? 1 : 0;
        var first = Runner();
        var second = Runner();
        Probe.Do["x frame"] = self =>
        {
            if (self == first)
                throw new InvalidOperationException("frame");
            log.Add("second");
        };
        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("routine");
        }
        static async void Forget()
        {
            await Task.Yield();
            throw new InvalidOperationException("task");
        }
        var routine = first.StartCoroutine(Fail());
        second.StartCoroutine(Count("a", 2));
        GameLoop.Frame(0.01f);
        Forget();
        GameLoop.Frame(0.01f);
        Assert.Equal("a0, second, a1, second, a ends", Take());
        Probe.Do.Clear();
        GameLoop.Frame(0.01f);
        Assert.False(routine.IsRunning);
        Assert.Equal(4, faults);
    }

    [PlayTest]
    public void An_endless_loop_over_finished_waits_does_not_hang_the_game()
    {
        static IEnumerator Nothing() { yield break; }
        static IEnumerator Loop()
        {
            while (true)
                yield return Nothing();
        }
        Runner().StartCoroutine(Loop());
        GameLoop.Frame(0.01f);
    }
}
