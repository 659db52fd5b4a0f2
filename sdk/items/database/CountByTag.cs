namespace Vantor.SDK;

/// <summary>Gives a number to items by their category and tags. The first matching entry counts.</summary>
public class CountByTag : ValueByTag
{
    public FilteredValue[] Values = [];

    public int GetByItem(ItemData item, int defaultValue = 0) => GetByItem(Values, item)?.Value ?? defaultValue;

    public void RefreshFilters() => RefreshFilters(Values);

    public class FilteredValue : FilteredValueBase
    {
        public int Value;
    }
}
