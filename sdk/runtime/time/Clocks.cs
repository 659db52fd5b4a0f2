namespace Vantor.SDK;

/// <summary>
/// The game's clock: whole seconds of the player's local date and time, counted from the year 1. Timers keep the second at which they end as a
/// <see cref="Moment"/> and compare it with <see cref="time"/>.
/// </summary>
[UpdateOrder(-9900)]
public class Clocks : SceneComponent
{
    static readonly DateTime epochStartTime = new(1970, 1, 1);
    static long _sessionStartAt;
    static long? _totalTimeEx;
    static SaveMoment lastTick;

    /// <summary>
    /// Raised once in each frame in which the second changes. It is not raised for every elapsed second: after time in the
    /// background it is raised only once.
    /// </summary>
    public static event Action OnTick;

    public static Clocks Instance { get; private set; }

    /// <summary>The present second, as of the last frame.</summary>
    public static long time { get; private set; }

    public static DateTime DateTimeNow => TimeZoneInfo.ConvertTimeFromUtc(FrameTime.UtcNow, FrameTime.Zone);

    /// <summary>Seconds since 1970, the same in all time zones.</summary>
    public static long UnixTime => ToTime(FrameTime.UtcNow) - ToTime(epochStartTime);

    /// <summary>Seconds since the game was started.</summary>
    public static long timeSienceStartup => time - _sessionStartAt;

    /// <summary>
    /// The total seconds played. The total of earlier sessions can be set once, and later assignments are ignored.
    /// </summary>
    public static long totalTimeInGame
    {
        get => timeSienceStartup + _totalTimeEx.GetValueOrDefault();
        set => _totalTimeEx ??= value;
    }

    /// <summary>How many seconds are left until a second of this clock; 0 when it has passed.</summary>
    public static int SecondsTill(long second) => (int)Math.Clamp(second - time, 0, int.MaxValue);

    /// <summary>Converts a date and time to seconds of this clock, ignoring its time zone.</summary>
    public static long ToTime(DateTime date) => date.Ticks / TimeSpan.TicksPerSecond;

    /// <summary>A moment of <see cref="UnixTime"/> as seconds of this clock, by the time zone's present offset.</summary>
    public static long ToTime(long unixTimestamp) => ToTime(DateTime.UnixEpoch + FrameTime.Zone.GetUtcOffset(FrameTime.UtcNow)) + unixTimestamp;

    /// <summary>"12:05" for minutes and seconds; from one hour on "1:02" for hours and minutes.</summary>
    public static string SecToTimeWithoutLetters(float seconds)
    {
        var left = Span(seconds);
        var hours = left.Hours + 24 * left.Days;
        return hours > 0 ? $"{hours}:{left.Minutes:00}" : $"{left.Minutes:00}:{left.Seconds:00}";
    }

    /// <summary>The four digits of a countdown: minutes and seconds, from one hour on hours and minutes.</summary>
    public static int[] SecToArray(float seconds)
    {
        var left = Span(seconds);
        var (high, low) = left.Hours > 0 ? (left.Hours, left.Minutes) : (left.Minutes, left.Seconds);
        return [high / 10, high % 10, low / 10, low % 10];
    }

    /// <summary>Returns the first of the hours that comes after the given one, wrapping to the next day. Returns 5 for an empty list.</summary>
    public static int GetClosestHour(ICollection<int> hours, int hour)
    {
        if (hours.Count == 0)
            return 5;
        var sorted = new List<int>(hours);
        sorted.Sort();
        var next = sorted.FindIndex(other => other > hour);
        return sorted[Math.Max(next, 0)];
    }

    public static int GetClosestHour(ICollection<int> hours) => GetClosestHour(hours, DateTimeNow.Hour);

    protected override void WhenCreated()
    {
        Instance = this;
        // The time is set here so that it never reads as the year 1, even before the first frame.
        time = _sessionStartAt = ToTime(DateTimeNow);
        lastTick = SaveMoment.Present;
    }

    protected override void WhenStarted() => Tick(ToTime(DateTimeNow));

    protected override void EveryFrame()
    {
        var now = ToTime(DateTimeNow);
        if (now != time)
            Tick(now);
    }

    static void Tick(long now)
    {
        time = now;
        Moment.SetBack(lastTick.SetBackSince);
        lastTick = SaveMoment.Present;
        // Exceptions are caught for each handler, so that one that fails every second does not stop the countdowns after it.
        if (OnTick.TryExecute() is { } failures)
            EngineLog.Error(failures);
    }

    static TimeSpan Span(float seconds) => TimeSpan.FromMilliseconds((long)Math.Clamp(Math.Round(seconds * 1000.0), 0, 1e14));
}
