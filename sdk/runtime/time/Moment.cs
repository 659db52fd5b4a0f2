namespace Vantor.SDK;

/// <summary>
/// A second of <see cref="Clocks.time"/>, such as the end of a wait. When the clock is set back, by hand or by its time zone, the moment moves back
/// with it: what has begun takes no longer, and what is over stays over. It converts to and from a plain second, and documents hold it as one.
/// </summary>
public readonly struct Moment
{
    // Values from here on mean never, and 0 and below mean that there is no such moment. These do not move.
    const long Never = long.MaxValue / 2;

    // Ten years stand for a wait without an end. A saved moment that is much further away is damaged.
    const long LongestWait = 20L * 366 * 86400;

    // By how much the clock has been set back since the game was started, and since the document that is being read was saved.
    static long setBack, setBackSinceSave;

    // By how many seconds the clock was ahead of universal time when that document was saved, and null for the present zone.
    static long? zoneOfSave;

    // As a clock that was never set back would show it.
    readonly long second;

    Moment(long second) => this.second = second;

    public static implicit operator Moment(long second) => new(second is > 0 and < Never ? second + setBack : second);

    public static implicit operator long(Moment moment) =>
        moment.second is > 0 and < Never ? Math.Max(1, moment.second - setBack) : moment.second;

    public override string ToString() => ((long)this).ToString(CultureInfo.InvariantCulture);

    /// <summary>The moment of a second that stands in a saved document. A wait that cannot be true is over.</summary>
    public static Moment Read(long second)
    {
        if (second is <= 0 or >= Never)
            return second;
        var moment = Math.Max(1, second - setBackSinceSave);
        if (moment <= Clocks.time + LongestWait)
            return moment;
        EngineLog.Warning($"The profile holds a wait of {moment - Clocks.time} seconds. It ends now.");
        return Clocks.time;
    }

    /// <summary>The moment of a second of universal time, counted from the year 1, that stands in a saved document.</summary>
    public static Moment ReadUniversal(long second) => Read(second + (zoneOfSave ?? SaveMoment.PresentZone));

    /// <summary>Documents that are read from now on were saved at that time, or under the present clock.</summary>
    internal static void ReadFrom(SaveMoment? saved) => (setBackSinceSave, zoneOfSave) = (saved?.SetBackSince ?? 0, saved?.Zone);

    internal static void SetBack(long seconds) => setBack += seconds;
}
