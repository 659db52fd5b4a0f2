namespace Vantor.SDK;

public static class DailyRewardUtils
{
    /// <summary>The day of a cycle that a counter stands for: with 7 days the counters 0, 7 and 8 give 1, 7 and 1.</summary>
    public static int ClampNumber(int num, int max) => num <= 0 || max <= 0 ? 1 : (num - 1) % max + 1;
}
