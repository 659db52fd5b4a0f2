namespace Vantor.SDK;

/// <summary>The format of a profile's save time: the binary form of a local DateTime.</summary>
static class SaveMoment
{
    public static long Now => FrameTime.UtcNow.ToLocalTime().ToBinary();

    /// <summary>Returns the time in the player's current time zone. Throws for an invalid value.</summary>
    public static DateTime Read(long stored) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.FromBinary(stored).ToUniversalTime(), FrameTime.Zone);
}
