namespace Vantor.SDK;

/// <summary>When a profile or a scene in it was saved, or the clock last ticked, and by how many seconds the player's clock was ahead of universal time.</summary>
readonly record struct SaveMoment(DateTime Utc, long Zone)
{
    const string ZoneKey = "_zone";
    const long FarthestZone = 18 * 3600;

    public static long PresentZone => ZoneAt(FrameTime.UtcNow);

    public static SaveMoment Present => new(FrameTime.UtcNow, PresentZone);

    /// <summary>By the player's present time zone.</summary>
    public DateTime Local => TimeZoneInfo.ConvertTimeFromUtc(Utc, FrameTime.Zone);

    /// <summary>
    /// By how many seconds the player's clock has been set back since, by hand, by another time zone or by the end of daylight saving.
    /// </summary>
    public long SetBackSince => Math.Max(0, Zone - PresentZone + Math.Max(0, Clocks.ToTime(Utc) + PresentZone - Clocks.time));

    /// <summary>Throws for an invalid value. A profile that was saved before the zone was stored is of the present one.</summary>
    public static SaveMoment? Read(Dictionary<string, string> profile, string key)
    {
        if (ExSystemObject.Cast(profile.GetValueOrDefault(key), 0L) is not (not 0 and var stored))
            return null;
        var utc = DateTime.FromBinary(stored).ToUniversalTime();
        var zone = ExSystemObject.Cast(profile.GetValueOrDefault(key + ZoneKey), long.MaxValue);
        return new(utc, zone is >= -FarthestZone and <= FarthestZone ? zone : ZoneAt(utc));
    }

    /// <summary>Writes the present moment, as the binary form of a local DateTime.</summary>
    public static void Write(Dictionary<string, string> profile, string key)
    {
        profile[key] = FrameTime.UtcNow.ToLocalTime().ToBinary().ToString(CultureInfo.InvariantCulture);
        profile[key + ZoneKey] = PresentZone.ToString(CultureInfo.InvariantCulture);
    }

    public static void Remove(Dictionary<string, string> profile, string key)
    {
        profile.Remove(key);
        profile.Remove(key + ZoneKey);
    }

    static long ZoneAt(DateTime utc) => Clocks.ToTime(TimeZoneInfo.ConvertTimeFromUtc(utc, FrameTime.Zone)) - Clocks.ToTime(utc);
}
