namespace Cloverfold.Tests;

public class NotificationTests
{
    [PlayTest]
    [InlineData(9, "100 900 5000 20000 30000", "1:900 2:20000")]
    [InlineData(9, "3000", "")]
    [InlineData(9, "16000", "1:16000")]
    // Due at 23:30 and at 02:00: both arrive at nine the next morning.
    [InlineData(15, "30600", "1:64800")]
    [InlineData(15, "39600", "1:64800")]
    public void Notifications_are_thinned_out_and_kept_out_of_the_night(int hour, string times, string expected)
    {
        var service = StartAt(hour);
        PushNotifications.GetNotifications += () => null;
        PushNotifications.GetNotifications += () => Array.ConvertAll(times.Split(' '), time => new PushNotifications.Message("key", long.Parse(time), "text", critical: true));
        GameLoop.Pause(true);
        Assert.Equal(expected, string.Join(' ', service.Scheduled));
        GameLoop.Pause(false);
        Assert.Empty(service.Scheduled);
    }

    [PlayTest]
    [InlineData(15, "1:18000 2:86400 3:259200")]
    [InlineData(23, "1:36000 2:208800 3:381600")]
    public void Reminders_repeat_and_of_one_key_the_latest_event_counts(int hour, string expected)
    {
        var service = StartAt(hour);
        SceneObject.First<PushNotifications>().dailyPushes.Add(new() { dayStart = 1, repeatCount = 2, repeatDivide = 2 });
        PushNotifications.GetNotifications += () => [new("mill", 18000, "text"), new("mill", 7200, "text")];
        GameLoop.Pause(true);
        Assert.Equal(expected, string.Join(' ', service.Scheduled));
    }

    [PlayTest(WithGameContent = true)]
    public void Leaving_with_a_long_job_logs_its_notification_and_the_reminder()
    {
        VideoTests.OpenValley(level: 10);
        var lines = Recorded.Service("notification");
        var queue = Valley.Create("bakery").GetData<ComponentJobQueueData>();
        queue.AddJob(5 * 3600);
        GameLoop.Pause(true);
        Assert.Contains(lines, line => line.EndsWith("Cloverfold: Something smells ready."));
        Assert.EndsWith("Cloverfold: We kept your tea warm.", lines[^1]);
    }

    static RecordingNotifications StartAt(int hour)
    {
        FrameTime.Zone = TimeZoneInfo.Utc;
        FrameTime.UtcNow = new DateTime(2024, 7, 1, hour, 0, 0);
        var service = new RecordingNotifications();
        Services.Notifications = service;
        StartServices();
        new SceneObject("Notifications", typeof(PushNotifications));
        Play.Frames(3);
        return service;
    }

    sealed class RecordingNotifications : INotifications
    {
        public List<string> Scheduled { get; } = [];
        public bool OpenedGame => false;
        public void Initialise(string channelId, string channelName, string channelText) { }
        public Task<NotificationPermission> AskPermission() => Task.FromResult(NotificationPermission.Granted);
        public void Schedule(int id, string title, string text, long seconds) => Scheduled.Add($"{id}:{seconds}");
        public void CancelAll() => Scheduled.Clear();
    }
}
