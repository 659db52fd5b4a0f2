namespace Vantor.SDK;

/// <summary>
/// When something was given that comes once in a while, such as a gift a day. A clock that is set back and forward again gives nothing twice, and
/// one that was ahead and is right again holds nothing back.
/// </summary>
public class TimesGiven
{
    // A time that lies ahead, because the clock was wrong, counts until as many others have followed it.
    const int MostKept = 14;

    const long Day = 86400;

    // As the clock showed them, the latest last.
    readonly List<long> shown = [];

    Moment last;

    /// <summary>
    /// The last time; 0 for none. If the clock was set back since, that time has moved with it. It does not count if the clock was days ahead.
    /// </summary>
    public long Last => shown is [.., var before, var latest] && latest > Clocks.time + Day && before <= Clocks.time ? before : last;

    /// <summary>It is given now.</summary>
    public void Add()
    {
        last = Clocks.time;
        shown.Add(Clocks.time);
        if (shown.Count > MostKept)
            shown.RemoveAt(0);
    }

    public bool Exists(Predicate<long> match) => match(Last) || shown.Exists(match);

    public JsonArray Serialize() => [last, .. shown.ConvertAll(static time => (object)time)];

    /// <param name="data">Null for a game that was saved before there were such lists.</param>
    /// <param name="otherwise">The last time in such a game.</param>
    public void Deserialize(JsonArray data, long otherwise)
    {
        shown.Clear();
        last = data is [var saved, ..] ? ExSystemObject.Cast<Moment>(saved) : Moment.Read(otherwise);
        for (var i = 1; i < data?.Count; i++)
            shown.Add(ExSystemObject.Cast<long>(data[i]));
        if (data == null && otherwise > 0)
            shown.Add(otherwise);
    }
}
