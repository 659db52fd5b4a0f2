namespace Cloverfold.Tests;

public class RoutineTests
{
    readonly List<string> log = [];
    readonly Delay runner;

    public RoutineTests()
    {
        StartServices();
        runner = Delay.Queue;
        Play.Frames(1);
    }

    IEnumerator Count(string name)
    {
        for (var i = 0; ; i++)
        {
            log.Add(name + i);
            yield return null;
        }
    }

    [PlayTest]
    public void A_handle_holds_one_routine()
    {
        Coroutine handle = null;
        runner.StartCoroutine(Count("a"), ref handle);
        runner.StartCoroutine(Count("b"), ref handle);
        Play.Frames(1);
        Assert.True(runner.StopCoroutine(ref handle));
        Assert.False(runner.StopCoroutine(ref handle));
        Play.Frames(1);
        Assert.Equal("a0 b0 b1", string.Join(" ", log));
    }

    [PlayTest]
    public void Late_calls_need_a_living_component()
    {
        runner.CallTimeout(() => log.Add("frame"));
        runner.CallTimeoutByClock(() => log.Add("clock"), 3.7f);
        Play.Frames(1);
        Assert.Equal(["frame"], log);
        // The clock goes on in the background, the frames do not.
        FrameTime.UtcNow += TimeSpan.FromSeconds(10);
        Play.Wait(1.1f);
        Assert.Equal(["frame", "clock"], log);
        runner.Enabled = false;
        Assert.Null(runner.CallTimeout(() => log.Add("never")));
        EngineObject.DestroyNow(runner);
        Assert.Null(runner.CallTimeout(() => log.Add("never")));
    }

    static IEnumerator Work()
    {
        yield return null;
        yield return 5L;
        yield return null;
    }

    static IEnumerator Ask()
    {
        yield return null;
        yield return true;
    }

    [PlayTest]
    public void Routines_report_results()
    {
        var routine = runner.StartCoroutine<long>(Work());
        Play.Frames(2);
        Assert.Equal((5, false), (routine.Result, routine.Task.IsRunning));

        new SmartCoroutine<bool>(Ask(), answer => log.Add($"{answer}")).Start();
        // It belongs to no scene.
        EngineObject.DestroyNow(runner.SceneObject);
        Play.Frames(2);
        Assert.Equal(["True"], log);
    }
}
