namespace Vantor.Game;

/// <summary>A meter of a need, which one kind of item fills.</summary>
public class ItemSettings
{
    [Stored] ItemData itemType;
    [Stored, Description("the points that one item adds")] int meterPerItem = 15;
    [Stored] int max = 100;

    public ItemData ItemType => itemType;
    public int MeterPerItem => meterPerItem;
    public int Max => max;
    public int Current { get; set; }
    public bool IsFull => Current >= max;

    /// <param name="value">A number of items.</param>
    public bool Add(double value)
    {
        if (value <= 0 || Current == max)
            return false;
        Current = (int)Math.Min(Current + meterPerItem * Math.Truncate(value), max);
        return true;
    }

    public void Reset() => Current = 0;
}
