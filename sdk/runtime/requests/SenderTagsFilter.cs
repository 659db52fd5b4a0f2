namespace Vantor.SDK;

/// <summary>Passes senders that have all, or any, of the tags.</summary>
public class SenderTagsFilter : ISenderFilter
{
    public MatchType ComparisonType;
    public List<ISenderTag> Tags = [];

    public bool IsMatch(ISender _sender) => SenderUtilities.IsMatch(_sender, Tags, ComparisonType);
}
