namespace Vantor.SDK;

/// <summary>How counters and bars write their numbers.</summary>
static class CounterFormat
{
    /// <param name="minShort">The smallest number in the short form.</param>
    public static string Of(double value, bool shortForm, int minShort) =>
        shortForm && value >= minShort ? value.ToStringShortened() : Math.Floor(value).ToString("F0");
}
