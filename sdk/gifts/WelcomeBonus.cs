/*
 * Decides whether a new player's gift is on offer, pays it and remembers that it was claimed.
 * While active it listens for finished loads: a successful one calculates the time window, and
 * then Loaded tells listeners whether they may offer the gift. Availability is worked out on each
 * read from the claim, the profile, the platform and the clock.
 */
namespace Vantor.SDK;

/// <summary>The gift for a new player. It is offered only in the session that created the profile.</summary>
public class WelcomeBonus : PlayerStored<WelcomeBonus>
{
    public enum EventDurationType
    {
        Week = 0,
        Month = 1,
        Custom = 2,
    }

    public new const string NameShort = "wb", NameFull = "WelcomeBonus";

    const string SaveKey = "WelcomeBonus", StartDateKey = SaveKey + "_StartDate", EndDateKey = SaveKey + "_EndDate";

    [Stored] Item[] bonusItems = [];
    [Stored, Description("when empty, it is offered everywhere")] PlatformType[] enableOnPlatforms = [];
    [Stored, Description("whether it is offered only between two dates")] bool useTimeWindow = true;
    [Stored] EventDurationType durationType = EventDurationType.Month;
    [Stored, Description("a local date and time, such as 2027-03-01 10:00; the end counts only for a Custom duration")] string startDate = "", endDate = "";

    bool isClaimed;
    DateTime _startDate, _endDate;

    /// <summary>A load has finished, with whether it succeeded.</summary>
    public event Action<bool> Loaded;

    public IReadOnlyList<Item> BonusItems => bonusItems;
    public bool IsAvailable => CheckAvailability();

    /// <summary>
    /// Both ends of the time window are included. The dates it reads are ready only after
    /// CalculateDates or Deserialize.
    /// </summary>
    public bool CheckAvailability() => !isClaimed && Player.Current.IsNewProfile
        && (enableOnPlatforms.Length == 0 || enableOnPlatforms.Contains(CurrentBundle.platform))
        && (!useTimeWindow || (Clocks.DateTimeNow >= _startDate && Clocks.DateTimeNow <= _endDate));

    public void CalculateDates()
    {
        if (!useTimeWindow)
            return;
        // Text that cannot be parsed gives DateTime.MinValue. AddMonths keeps the day where it
        // can: a start on the 31st ends on the 30th when the next month has only 30 days.
        _startDate = Parse(startDate);
        _endDate = durationType switch
        {
            EventDurationType.Week => _startDate.AddDays(7),
            EventDurationType.Month => _startDate.AddMonths(1),
            EventDurationType.Custom => Parse(endDate),
            _ => _endDate,
        };
        // An end before the start, for instance from an unreadable Custom end, is raised to the
        // start, which leaves a window of a single instant.
        if (_endDate < _startDate)
            _endDate = _startDate;

        static DateTime Parse(string text) => DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) ? date : default;
    }

    /// <summary>Pays the gift once, also into a full storage, and saves.</summary>
    public void Claim()
    {
        if (isClaimed)
            return;
        // Set before paying and saving, so that a nested call returns at once and the save records
        // the claim.
        isClaimed = true;
        PlayerItems.Current.AddItems(bonusItems, null, ProcessMethod.NoCheck);
        Player.TrySave(true);
        EngineLog.Write("WelcomeBonus: Claimed");
    }

    public override JsonObject Serialize()
    {
        var data = new JsonObject { [SaveKey] = isClaimed };
        if (useTimeWindow)
            (data[StartDateKey], data[EndDateKey]) = (_startDate.Ticks, _endDate.Ticks);
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        isClaimed = _data.Get(SaveKey, false);
        if (_data != null && useTimeWindow)
            (_startDate, _endDate) = (Read(StartDateKey), Read(EndDateKey));

        // The DateTime constructor throws on ticks out of range, hence the clamp. A missing key
        // reads as 0, the earliest date.
        DateTime Read(string key) => new(Math.Clamp(_data.Get(key, 0L), 0, DateTime.MaxValue.Ticks));
    }

    public override void OnActivated() => Player.OnLoadFinished += OnPlayerLoaded;
    public override void OnDeactivated() => Player.OnLoadFinished -= OnPlayerLoaded;

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        OnDeactivated();
    }

    void OnPlayerLoaded(Player player, bool isFirstLoad)
    {
        // The event is raised for other players too, and their loads must not touch this bonus.
        if (player != Player)
            return;
        if (player.IsLoadedSuccessfully)
            CalculateDates();
        else
            EngineLog.Warning("WelcomeBonus: Player profile failed to load. Bonus will be unavailable.");
        // Raised after the dates are calculated, because listeners read IsAvailable. A failed load
        // is reported as well, with false.
        Loaded?.Invoke(player.IsLoadedSuccessfully);
    }
}
