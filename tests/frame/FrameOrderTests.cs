namespace Cloverfold.Tests;

public class FrameOrderTests
{
    static readonly List<string> log = [];

    static string Take()
    {
        var all = string.Join(", ", log);
        log.Clear();
        return all;
    }

    [PlayTest]
    public void One_frame_runs_its_steps_in_the_agreed_order()
    {
        foreach (var phase in Enum.GetValues<FramePhase>())
            GameLoop.Add(phase, 0, () => log.Add(phase.ToString()));
        new SceneObject("x", typeof(Late), typeof(Normal), typeof(Early));
        Assert.Equal("", Take());

        GameLoop.Frame(0.04f);
        Assert.Equal("Window, early start, early, Pointer, start, step, routine Step, Bodies, step, Bodies, " +
            "frame, late, task, Motion, after, late after, Sound, Layout, Drawing, routine FrameEnd", Take());

        GameLoop.Frame(0.02f);
        Assert.Equal("Window, early, Pointer, step, Bodies, frame, late, routine next, routine seconds, routine task, " +
            "Motion, after, late after, Sound, Layout, Drawing", Take());
    }

    [UpdateOrder(-9500)]
    class Early : SceneComponent
    {
        protected override void WhenStarted() => log.Add("early start");
        protected override void EveryFrame() => log.Add("early");
    }

    [UpdateOrder(10000)]
    class Late : SceneComponent
    {
        protected override void EveryFrame() => log.Add("late");
        protected override void AfterFrame() => log.Add("late after");
    }

    class Normal : SceneComponent
    {
        protected override void WhenStarted()
        {
            log.Add("start");
            StartCoroutine(Wait(null, "next"));
            StartCoroutine(Wait(Yield.Seconds(0), "seconds"));
            StartCoroutine(Wait(Yield.Step, "Step"));
            StartCoroutine(Wait(Yield.FrameEnd, "FrameEnd"));
            StartCoroutine(Wait(Await(), "task"));
        }

        static IEnumerator Wait(object wait, string name)
        {
            yield return wait;
            log.Add("routine " + name);
        }

        static async Task Await()
        {
            await Task.Yield();
            log.Add("task");
        }

        protected override void EveryFrame() => log.Add("frame");
        protected override void AfterFrame() => log.Add("after");
        protected override void EveryStep() => log.Add("step");
    }
}
