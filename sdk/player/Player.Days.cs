namespace Vantor.SDK;

/// <summary>A new day of the game begins at five in the morning, by the player's own clock.</summary>
public partial class Player
{
    public const int DateChangeHour = 5;

    public static event Action<Player> OnDaysPlayedChanged;

    /// <summary>On how many days the game was played.</summary>
    public int DaysPlayed { get; private set; }

    /// <summary>A new day has begun between the last save and this load. The next save clears it.</summary>
    public bool IsDateChanged { get; private set; }

    /// <summary>When the loaded profile was saved.</summary>
    public DateTime LastSave { get; private set; }

    /// <summary>
    /// When the present scene was saved last, which is earlier than <see cref="LastSave"/> after a stay in another scene. What is saved
    /// with a scene counts its time away from this.
    /// </summary>
    public DateTime LastSaveInScene { get; private set; }

    /// <summary>Like <see cref="IsDateChanged"/>, but also true when the day changed while the player was in another scene.</summary>
    public bool IsDateChangedInScene { get; private set; }

    /// <summary>When the profile was last loaded or saved in this run.</summary>
    public DateTime LastSaveUpdated { get; private set; }

    public static DateTime DateChangeTime => GetDateChangeTime(Clocks.DateTimeNow);

    /// <summary>A new day has begun since the last load or save.</summary>
    public bool IsDateChangedNow => IsTimeReachedNow(DateChangeHour);

    /// <summary>Seconds until the next day begins.</summary>
    public static int TimeTillDateChange
    {
        get
        {
            try
            {
                return (int)(DateChangeTime - Clocks.DateTimeNow).TotalSeconds;
            }
            catch (Exception e)
            {
                EngineLog.Error("TimeTillDateChange Error! " + e);
                return 1;
            }
        }
    }

    /// <summary>The number of the game's day that holds a second of the clock.</summary>
    public static long DayOf(long time) => (time - DateChangeHour * 3600) / 86400;

    /// <summary>When the day after a moment begins.</summary>
    public static DateTime GetDateChangeTime(DateTime relativeTo) =>
        relativeTo.Date.AddDays(relativeTo.Hour < DateChangeHour ? 0 : 1).AddHours(DateChangeHour);

    /// <summary>Whether the clock has passed that hour since the last load or save.</summary>
    public bool IsTimeReachedNow(int hour) => IsTimeReached(LastSaveUpdated, hour, nameof(IsTimeReachedNow));

    /// <summary>Whether the clock has passed that hour since the loaded profile was saved.</summary>
    public bool IsTimeReachedOffline(int hour) => IsTimeReached(LastSaveInScene, hour, nameof(IsTimeReachedOffline));

    static bool IsTimeReached(DateTime since, int hour, string asked)
    {
        try
        {
            return DaysSince(since, hour) >= 1;
        }
        catch (Exception e)
        {
            EngineLog.Error($"{asked} Error! {e}");
            return true;
        }
    }

    /// <summary>Returns the days since the last time that the clock showed that hour before the given moment.</summary>
    static float DaysSince(DateTime moment, int hour)
    {
        var passed = Clocks.DateTimeNow - moment.Date.AddHours(hour);
        return (float)(passed + TimeSpan.FromDays(moment.Hour < hour ? 1 : 0)).TotalDays;
    }
}
