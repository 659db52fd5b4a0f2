namespace Vantor.SDK;

/// <summary>
/// Schedules a few local notifications when the player leaves, and cancels them all on return. It collects them from entities, daily
/// reminders and <see cref="GetNotifications"/>, keeps them out of the night, and thins them out.
/// </summary>
public class PushNotifications : SceneComponent
{
    /// <summary>An entity that supplies its own notifications in place of its category's.</summary>
    public interface ISender
    {
        IEnumerable<Message> PushMessage();
    }

    const long SecondsPerDay = 86400;

    [Description("of the events due within so many seconds, only the last is announced")] public int minFirstDelay = 1200;
    [Description("least seconds between two notifications")] public int minPushInterval = 14400;
    [Description("reminders some days after the player has left")] public List<TimedPush> dailyPushes = [];
    [Description("first hour of the night, in which nothing arrives")] public int silentHoursFrom = 23;
    [Description("hour at which the night ends")] public int silentHoursTo = 9;

    readonly Dictionary<string, TimeState> states = [];
    uint keylessCounter;
    bool isInitialized;

    /// <summary>Every supplier is asked each time the player leaves. It may return null.</summary>
    public static event Func<Message[]> GetNotifications;

    public static void clearLocalNotifications() => MobileNotificationManager.CancelNotifications();

    /// <summary>A time in the past is dropped.</summary>
    public static void scheduleLocalNotification(string message, long seconds, int id)
    {
        if (seconds < 0)
            return;
        if (Statistics.isFirstWaveLog)
            EngineLog.Write($"{id}. {seconds} {message}");
        MobileNotificationManager.SendNotification(seconds, CurrentBundle.name, message, id);
    }

    protected override void WhenStarted() => StartCoroutine(Initialize());

    protected override void WhenPaused(bool paused)
    {
        if (paused && isInitialized)
            GenPushes();
        else
            clearLocalNotifications();
    }

    IEnumerator Initialize()
    {
        yield return MobileNotificationManager.Initialize();
        isInitialized = true;
        clearLocalNotifications();
    }

    void GenPushes()
    {
        try
        {
            clearLocalNotifications();
            states.Clear();
            keylessCounter = 0;
            CollectEntities();
            CollectReminders();
            foreach (var supplier in Delegate.EnumerateInvocationList(GetNotifications))
                Collect(supplier());

            var entries = new List<TimeState>(states.Values);
            entries.ForEach(MoveOutOfTheNight);
            entries.Sort(static (a, b) => a.TimeTillEvent.CompareTo(b.TimeTillEvent));
            Schedule(entries);
        }
        catch (Exception e)
        {
            EngineLog.Error("Error in PushNotifications.GenPushes()");
            EngineLog.Error(e.ToString());
        }
    }

    void CollectEntities()
    {
        if (PlayerEntities.Current == null)
            return;
        foreach (var entity in PlayerEntities.Current.GetEntities())
        {
            if (entity is ISender sender)
                Collect(sender.PushMessage());
            else if (entity.EntityData.Settings is { Notification.Length: > 0 } category
                && entity.GetData<ComponentJobQueueData>() is var queue && queue != null && queue.GotJob())
                NotificationPush(category.Name, queue.GetCurrentJob().endingTime - Clocks.time, category.Notification, []);
        }
    }

    void CollectReminders()
    {
        var hour = Clocks.DateTimeNow.Hour;
        var offset = silentHoursTo < silentHoursFrom && hour >= silentHoursFrom ? SecondsPerDay : 0;
        foreach (var reminder in dailyPushes)
            for (var i = 0; i < reminder.repeatCount; i++)
                NotificationPush(offset + (reminder.dayStart + i * reminder.repeatDivide) * SecondsPerDay, reminder.text.Tag, []);
    }

    void Collect(IEnumerable<Message> messages)
    {
        foreach (var message in messages ?? [])
        {
            if (message is { Critical: true })
                NotificationPush(message.TimeLeft, message.MessageTag, message.MessageTagArguments);
            else if (message != null)
                NotificationPush(message.Key, message.TimeLeft, message.MessageTag, message.MessageTagArguments);
        }
    }

    /// <summary>Of the notifications with one key, the latest is kept.</summary>
    void NotificationPush(string key, long timeTillEvent, string messageTag, string[] arguments)
    {
        if (!states.TryGetValue(key, out var known) || known.TimeTillEvent < timeTillEvent)
            states[key] = new TimeState { TimeTillEvent = timeTillEvent, Message = Language.Get(messageTag, arguments ?? []) };
    }

    void NotificationPush(long timeTillEvent, string messageTag, string[] arguments) =>
        NotificationPush((keylessCounter++).ToString(), timeTillEvent, messageTag, arguments);

    bool IsSilent(int hour) =>
        silentHoursTo < silentHoursFrom ? hour >= silentHoursFrom || hour < silentHoursTo : hour >= silentHoursFrom && hour < silentHoursTo;

    void MoveOutOfTheNight(TimeState entry)
    {
        var now = Clocks.ToTime(Clocks.DateTimeNow);
        var secondOfDay = (now + entry.TimeTillEvent) % SecondsPerDay;
        if (entry.TimeTillEvent >= 0 && IsSilent((int)(secondOfDay / 3600)))
            entry.TimeTillEvent += (silentHoursTo * 3600 - secondOfDay + SecondsPerDay) % SecondsPerDay;
    }

    void Schedule(List<TimeState> ascending)
    {
        TimeState pending = null;
        var lastTime = 0L;
        var id = 1;
        foreach (var entry in ascending)
        {
            var time = entry.TimeTillEvent;
            if (lastTime == 0 && pending != null && time > minFirstDelay)
            {
                scheduleLocalNotification(pending.Message, pending.TimeTillEvent, id++);
                lastTime = time;
            }
            if (time - lastTime > minPushInterval)
            {
                scheduleLocalNotification(entry.Message, time, id++);
                lastTime = time;
            }
            else
                pending = entry;
        }
    }

    public class TimedPush
    {
        [Description("days until the first reminder")] public int dayStart;
        public int repeatCount = 1;
        [Description("days between repeats")] public int repeatDivide = 1;
        public StringLocale text = new();
    }

    /// <summary>A notification that a supplier asks for. A critical one is never replaced by a later one of the same key.</summary>
    public class Message(string key, long secondsTillEvent, string tag, bool critical, params string[] arguments)
    {
        public string Key = key;
        public long TimeLeft = secondsTillEvent;
        /// <summary>The key of the text.</summary>
        public string MessageTag = tag;
        public string[] MessageTagArguments = arguments;
        public bool Critical = critical;

        public Message(string key, long secondsTillEvent, string tag, params string[] arguments) : this(key, secondsTillEvent, tag, false, arguments) { }
    }

    public class TimeState
    {
        public long TimeTillEvent;
        public string Message;
    }
}
