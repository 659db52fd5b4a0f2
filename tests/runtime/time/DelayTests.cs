using System.Threading;

namespace Cloverfold.Tests;

public class DelayTests
{
    class Gate : Delay.Condition
    {
        bool isOpen;
        public int Listens;

        public override bool IsValid => isOpen;
        public override void Subscribe() => Listens++;
        public override void Unsubscribe() => Listens--;

        public void Open()
        {
            isOpen = true;
            CallConditionModified();
        }
    }

    readonly List<string> log = [];
    readonly object key = new(), other = new();

    string Log => string.Join(" ", log);

    Action Note(string text) => () => log.Add(text);

    [PlayTest]
    public void Posted_calls_run_in_the_next_frame_newest_first_whatever_fails()
    {
        Delay.Call(Note("early"));
        StartServices();
        Play.Frames(1);
        Delay.Call(() => Delay.Call(Note("posted within")));
        Delay.Call(Note("a"));
        Delay.Call(() => throw new Exception("broken"));
        var thread = new Thread(() => Delay.Call(Note("thread")));
        thread.Start();
        thread.Join();
        Assert.Equal("early", Log);
        Play.Frames(1);
        Assert.Equal("early thread a", Log);
        Play.Frames(1);
        Assert.Equal("early thread a posted within", Log);
    }

    [PlayTest]
    public void Timed_calls_run_at_their_second_in_the_order_of_registration()
    {
        StartServices();
        Play.Frames(1);
        Delay.CallIn(Note("first at 2"), 2);
        Delay.CallIn(Note("second at 2"), Clocks.time + 2);
        Delay.CallIn(Note("at 1"), 1);
        Delay.CallIn(Note("at 9"), 9, other);
        Delay.CallIn(Note("now"), 0);
        Play.Frames(1);
        Assert.Equal("now", Log);
        Play.Wait(1.1f);
        Assert.Equal("now at 1", Log);
        Play.Wait(1);
        // Both are posted in one tick, so the last one posted runs first.
        Assert.Equal("now at 1 second at 2 first at 2", Log);
        Assert.True(Delay.GotCallIn(other));
        // Hours in the background: all that is due comes with the first frames.
        Delay.OnPaused += _ => throw new Exception("broken");
        Delay.OnPaused += isPaused => log.Add(isPaused ? "asleep" : "awake");
        GameLoop.Pause(true);
        Play.Frames(5);
        FrameTime.UtcNow += TimeSpan.FromHours(3);
        GameLoop.Pause(false);
        Play.Frames(2);
        Assert.EndsWith("asleep awake at 9", Log);
        Assert.False(Delay.GotCallIn(other));
    }

    [PlayTest]
    public void A_key_holds_one_call_of_whatever_kind()
    {
        StartServices();
        Play.Frames(1);
        Delay.CallIn(Note("clock"), 1, key);
        Delay.CallIn(Note("frames"), 0.5f, key);
        Delay.CallIn(Note("cancelled"), 0.5f, other);
        Assert.True(Delay.GotCallIn(key));
        Assert.True(Delay.CancelCallIn(other));
        Assert.False(Delay.CancelCallIn(other));
        Play.Wait(0.4f);
        Assert.Equal("", Log);
        Play.Wait(2);
        Assert.Equal("frames", Log);
        Assert.False(Delay.GotCallIn(key));
    }

    [PlayTest]
    public void The_queue_runs_what_is_ready_by_priority_and_age()
    {
        StartServices();
        var gate = new Gate();
        Delay.Queue.CallInQueue(Note("normal"), Delay.Priority.Normal);
        Delay.Queue.CallInQueue(() => throw new Exception("broken"), Delay.Priority.Normal);
        Delay.Queue.CallInQueue(key, Note("replaced"), [gate]);
        Delay.Queue.CallInQueue(Note("normal 2"), Delay.Priority.Normal);
        Delay.Queue.CallInQueue(key, Note("gated"), [gate], Delay.Priority.Maximum);
        Delay.Queue.CallInQueue(other, Note("gated too"), [gate]);
        Delay.Queue.CallInQueue(() =>
        {
            log.Add("high");
            Delay.Queue.CallInQueue(Note("added"), Delay.Priority.Low);
        }, Delay.Priority.High);
        Assert.Equal(1, gate.Listens);
        Play.Wait(0.03f);
        Assert.Equal("", Log);
        Play.Wait(0.05f);
        Assert.Equal("high normal normal 2 added", Log);
        Assert.True(Delay.Queue.IsWaitingForCall());
        gate.Open();
        Assert.True(Delay.RemoveQueue(other));
        Assert.False(Delay.Queue.IsWaitingForCall());
        Play.Wait(0.1f);
        Assert.EndsWith("added gated", Log);
        Assert.Equal((true, 0), (Delay.Queue.IsEmpty(), gate.Listens));
        Delay.Condition.Defaults.Add(new Gate());
        Assert.Equal((false, true), (Delay.Queue.CheckQueueValid(), Delay.Queue.CheckQueueValid([])));
    }

    [PlayTest]
    public void Calls_for_the_queue_wait_for_their_time_and_for_a_scheduler()
    {
        Delay.CallInQueueLate(Note("first"));
        Delay.CallInQueueLate(Note("second"));
        Play.Frames(2);
        StartServices();
        Play.Wait(0.1f);
        Assert.Equal("first second", Log);
        Delay.Queue.CallInQueue(key, Note("replaced"), Delay.Priority.Normal);
        Delay.CallInQueueLate(Note("late"), key, 2);
        Play.Wait(1);
        Assert.Equal("first second", Log);
        Play.Wait(1.2f);
        Assert.Equal("first second late", Log);
    }

    [PlayTest]
    public void Nothing_that_waits_outlives_its_scheduler()
    {
        StartServices();
        var gate = new Gate();
        Delay.Call(Note("posted"));
        Delay.CallIn(Note("delayed"), 0.1f, key);
        Delay.CallIn(Note("timed"), 1, other);
        Delay.Queue.CallInQueue(Note("queued"), [gate], Delay.Priority.Normal);
        EngineObject.DestroyNow(Delay.Queue.SceneObject);
        Assert.Equal((false, false, 0), (Delay.GotCallIn(key), Delay.GotCallIn(other), gate.Listens));
        StartServices();
        gate.Open();
        Play.Wait(1.5f);
        Assert.Equal("", Log);
        Delay.Call(Note("new"));
        Play.Frames(1);
        Assert.Equal("new", Log);
    }

    [PlayTest]
    public void Waiting_calls_cost_nothing_between_ticks()
    {
        StartServices();
        for (var i = 0; i < 1000; i++)
        {
            Delay.CallIn(Note("late"), 100 + i);
            new TimerInfo(100).Subscribe(_ => { });
        }
        Play.Frames(5);
        var before = GC.GetAllocatedBytesForCurrentThread();
        GameLoop.Frame(0.01f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [PlayTest]
    public void A_queued_call_can_wait_for_a_time_of_the_clock()
    {
        StartServices();
        Play.Frames(1);
        Delay.Queue.CallInQueue(key, Note("later"), [new DelayCondition { StartTime = Clocks.time + 3 }]);
        Play.Wait(2.5f);
        Assert.Equal("", Log);
        Play.Wait(1);
        Assert.Equal("later", Log);
    }
}
