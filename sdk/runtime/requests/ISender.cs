namespace Vantor.SDK;

/// <summary>
/// Identifies who sends a request, and in what context, as a set of tags. Use <see cref="SenderBuilder"/> to create one.
/// </summary>
public interface ISender
{
    IEnumerable<ISenderTag> GetTags();

    bool IsMatch(ISenderTag _tag)
    {
        foreach (var tag in GetTags())
            if (tag.Equals(_tag))
                return true;
        return false;
    }

    /// <summary>Returns a new sender with these tags appended. A request changes itself instead.</summary>
    ISender WithTags(params IEnumerable<ISenderTag> _tags)
    {
        var sender = new Sender(GetTags());
        sender.Tags.AddRange(_tags);
        return sender;
    }

    /// <summary>A new sender without the tags that equal one of these; a request changes itself instead.</summary>
    ISender WithoutTags(params IEnumerable<ISenderTag> _tags)
    {
        var sender = new Sender(GetTags());
        foreach (var removed in _tags)
            sender.Tags.RemoveAll(removed.Equals);
        return sender;
    }
}
