namespace Vantor.SDK;

public partial class Delay
{
    /// <summary>The priorities used throughout the kit. Higher values come first.</summary>
    public enum Priority
    {
        Minimum = -3,
        VeryLow = -2,
        Low = -1,
        Normal = 0,
        High = 1,
        VeryHigh = 2,
        Maximum = 3,
    }
}
