namespace Vantor.SDK;

public partial class Delay
{
    /// <summary>The order of everything in the kit that lets others go first: higher values come earlier.</summary>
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
