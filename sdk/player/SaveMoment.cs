namespace Vantor.SDK;

/// <summary>The form in which a profile holds the moment of its save: the binary form of a local date and time.</summary>
static class SaveMoment
{
    public static long Now => FrameTime.UtcNow.ToLocalTime().ToBinary();

    /// <summary>In the player's present time zone. Throws for what is no date.</summary>
    public static DateTime Read(long stored) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.FromBinary(stored).ToUniversalTime(), FrameTime.Zone);
}
