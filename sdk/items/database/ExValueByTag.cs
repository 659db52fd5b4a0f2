namespace Vantor.SDK;

/// <summary>Applies a list of item filters.</summary>
public static class ExValueByTag
{
    public static void ValidateTagMask(this IList<ValueByTag.Filter> filters)
    {
        foreach (var filter in filters)
            filter.ValidateTagMask();
    }

    /// <param name="any">Whether one accepting filter is enough. Otherwise all must accept the item.</param>
    public static bool CheckFilter(this IList<ValueByTag.Filter> filters, ItemData item, bool any = true)
    {
        for (var i = filters.Count - 1; i >= 0; i--)
            if (filters[i].CheckFilter(item) == any)
                return any;
        return !any;
    }
}
