namespace Cloverfold.Tests;

/// <summary>When a casual player comes, and how long each visit lasts.</summary>
static class CasualDay
{
    static readonly (double Hour, int LeastMinutes, int MostMinutes)[] usual = [(8, 5, 7), (12.75, 4, 7), (18.5, 7, 11), (22, 5, 8)];

    /// <summary>The visits of a day that still lie ahead. One in seven is left out.</summary>
    public static IEnumerable<(DateTime Time, int Minutes)> Visits(DateTime day, Random random)
    {
        foreach (var (hour, least, most) in usual)
        {
            var time = day.AddHours(hour + random.NextDouble() - 0.5);
            if (time >= FrameTime.UtcNow && random.Next(7) > 0)
                yield return (time, random.Next(least, most + 1));
        }
    }
}
