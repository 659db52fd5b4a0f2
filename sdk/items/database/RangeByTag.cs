namespace Vantor.SDK;

/// <summary>Gives a range to items by their category and tags. The first matching entry counts.</summary>
public class RangeByTag : ValueByTag
{
    public FilteredValue[] Values = [];

    public IntPair GetByItem(ItemData item, IntPair defaultValue = null) => GetByItem(Values, item)?.Value ?? defaultValue;

    public void RefreshFilters() => RefreshFilters(Values);

    public class FilteredValue : FilteredValueBase
    {
        public IntPair Value = new();
    }
}
