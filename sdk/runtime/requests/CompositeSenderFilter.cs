namespace Vantor.SDK;

/// <summary>Passes senders that all, or any, of the filters pass.</summary>
public class CompositeSenderFilter : ISenderFilter
{
    public MatchType ComparisonType;
    public ISenderFilter[] Filters = [];

    public bool IsMatch(ISender _sender) => ComparisonType == MatchType.All
        ? Array.TrueForAll(Filters, filter => filter.IsMatch(_sender))
        : Array.Exists(Filters, filter => filter.IsMatch(_sender));
}
