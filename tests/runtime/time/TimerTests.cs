namespace Cloverfold.Tests;

public class TimerTests
{
    readonly List<string> log = [];

    public TimerTests()
    {
        StartServices();
        Play.Frames(1);
    }

    void Observe(ITimer timer) => timer.Subscribe(told => log.Add(told.IsFinished ? "end" : told.IsStarted ? $"{told.TimeLeft}" : "stopped"));

    string Take()
    {
        var all = string.Join(" ", log);
        log.Clear();
        return all;
    }

    [PlayTest]
    public void A_timer_reports_every_change_and_its_end_once()
    {
        var timer = new TimerInfo(60);
        timer.StartTimer();
        Assert.Equal((Clocks.time, Clocks.time + 60, 60), (timer.StartTime, timer.EndTime, timer.TimeLeft));
        Observe(timer);
        Play.Wait(59);
        Assert.Equal("", Take());
        Play.Wait(3);
        Assert.Equal("end", Take());
        timer.StartTimer(30);
        timer.SpeedUp(10);
        timer.StartTimer();
        timer.SpeedUp(70);
        timer.StartTimer();
        timer.StopTimer();
        Play.Wait(3);
        Assert.Equal("30 20 stopped 60 end 60 stopped", Take());
        Assert.Equal((0, null), (timer.TimeLeft, timer.Serialize()));
    }

    [PlayTest]
    public void A_restored_timer_ends_on_time_whether_it_is_observed_already_or_not()
    {
        var saved = new TimerInfo(60);
        saved.StartTimer(5);
        var document = JsonObject.FromJson(saved.Serialize().ToJson());
        TimerInfo before = new(60), after = new(60);
        Observe(before);
        before.Deserialize(document);
        after.Deserialize(document);
        Observe(after);
        Assert.Equal(5, after.Duration);
        Assert.Equal("5", Take());
        Play.Wait(6);
        Assert.Equal("end end", Take());
        after.Deserialize(null);
        Assert.Equal((false, 60), (after.IsStarted, after.Duration));
    }

    [PlayTest]
    public void Observing_one_run_ends_with_it()
    {
        var timer = new TimerInfo(10);
        timer.StartTimer();
        timer.SubscribeOnce(System.Reactive.Observer.Create<ITimer>(told => log.Add($"{told.TimeLeft}"), () =>
        {
            log.Add("done");
            timer.StartTimer();
        }));
        timer.SpeedUp(4);
        timer.SpeedUp();
        timer.SpeedUp(1);
        Assert.Equal("6 done", Take());
    }
}
