namespace Vantor.SDK;

/// <summary>A sender that is composed of other senders and single tags. Of equal tags it keeps the first.</summary>
public class CompositeSender : ISender
{
    readonly List<ISender> senders = [];
    readonly HashSet<ISenderTag> tags = [];

    public IReadOnlyList<ISender> GetSenders => senders;

    public IEnumerable<ISenderTag> GetTags() => tags;

    /// <summary>Copies the sender's current tags.</summary>
    public CompositeSender AddSender(ISender _sender)
    {
        senders.Add(_sender);
        return AddTags(_sender.GetTags());
    }

    public CompositeSender AddTag(ISenderTag _tag)
    {
        tags.Add(_tag);
        return this;
    }

    public CompositeSender AddTags(IEnumerable<ISenderTag> _tags)
    {
        tags.UnionWith(_tags);
        return this;
    }

    public CompositeSender RemoveTags(IEnumerable<ISenderTag> _tags)
    {
        tags.ExceptWith(_tags);
        return this;
    }
}
