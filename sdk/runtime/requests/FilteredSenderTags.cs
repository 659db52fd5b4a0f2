namespace Vantor.SDK;

/// <summary>Adds tags to senders that already have certain other tags.</summary>
public class FilteredSenderTags : SenderProcessor
{
    public ISenderFilter Filter;
    public Sender Tags = new();

    public override bool DeriveTags(object _originalSource, CompositeSender _tags)
    {
        if (!Filter.IsMatch(_tags))
            return false;
        _tags.AddTags(Tags);
        return true;
    }
}
