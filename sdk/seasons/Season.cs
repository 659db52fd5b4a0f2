namespace Vantor.SDK;

/// <summary>The times and conditions of one season. <see cref="SeasonManager"/> knows whether it has been opened.</summary>
public class Season(SeasonData data)
{
    // No calendar goes further.
    static readonly long LastMoment = DateTimeOffset.MaxValue.ToUnixTimeSeconds();

    readonly UnlockCondition conditions = data.Conditions == null ? null : StoredFields.Copy(data.Conditions);

    /// <summary>Raised once when conditions that were not met at <see cref="Init"/> are met.</summary>
    public event Action<Season> OnUnlocked;

    public SeasonData Data => data;
    public string Name => data.Name;
    public string BundleParameter => data.BundleParameter;
    public string[] Bonuses => data.Bonuses;
    public QuestData OpeningQuest => data.OpeningQuest;
    public QuestData ClosingQuest => data.ClosingQuest;

    /// <summary>In seconds since 1970; 0 until it has been read.</summary>
    public long unixOpening { get; private set; }

    /// <inheritdoc cref="unixOpening"/>
    public long unixClosing { get; private set; }

    /// <summary>When the run that the manager closed last was to close, in seconds since 1970. It tells that run from those of other years.</summary>
    public long LastClosing { get; internal set; }

    /// <summary>In seconds of the game clock, by the present offset of the time zone.</summary>
    public long OpeningTime => Clocks.ToTime(unixOpening);

    /// <inheritdoc cref="OpeningTime"/>
    public long ClosingTime => Clocks.ToTime(unixClosing);

    /// <summary>The manager has opened or closed the season since the profile was loaded.</summary>
    public bool IsJustChanged { get; internal set; }

    /// <summary>Whether its time runs now, both ends included.</summary>
    public bool IsOpened => unixOpening != 0 && unixClosing != 0 && Clocks.UnixTime >= unixOpening && Clocks.UnixTime <= unixClosing;

    public bool IsClosed => !IsOpened;
    public bool IsJustOpened => IsOpened && IsJustChanged;
    public bool IsJustClosed => !IsOpened && IsJustChanged;
    public bool IsTimeValid => unixOpening >= 1 && unixOpening < unixClosing;
    public bool IsUnlocked => conditions?.IsUnlocked(false) ?? true;

    internal bool IsOver => Clocks.UnixTime >= unixClosing;

    public void Init()
    {
        DeInit();
        ReadTimes();
        if (conditions != null && !conditions.Init("Season " + Name))
            conditions.OnUnlocked += Unlocked;
        IsJustChanged = false;
    }

    public void DeInit()
    {
        if (conditions == null)
            return;
        conditions.OnUnlocked -= Unlocked;
        conditions.Unsubscribe();
    }

    internal void ReadTimes()
    {
        unixOpening = ReadMoment(data.OpeningKey, data.UnixOpening);
        unixClosing = ReadMoment(data.ClosingKey, data.UnixClosing);
    }

    static long ReadMoment(string key, long otherwise) =>
        long.TryParse(RemoteConfigData.GetRemoteString(key, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var moment) && moment <= LastMoment
            ? moment : otherwise;

    void Unlocked()
    {
        conditions.OnUnlocked -= Unlocked;
        OnUnlocked?.Invoke(this);
    }
}
