namespace Vantor.SDK;

/// <summary>
/// Builds the sender for any object. It holds the object itself, the given tags, and the tags that the processors in the
/// settings derive from them, in order.
/// </summary>
[Settings]
public class SenderBuilder : PartialSettings<SenderBuilder, PartialList<SenderBuilder.Serialized>>
{
    public static ISender Create(object _source, params ISenderTag[] _tags) => Build(_source, _tags);

    /// <summary>A new sender that has the other one as its source, and its tags.</summary>
    public static ISender Create(ISender _sender) => Build(_sender, _sender.GetTags());

    public static ISender Build(object _source, IEnumerable<ISenderTag> _tags)
    {
        var result = new CompositeSender().AddTag(new SourceObjectTag(_source)).AddTags(_tags ?? []);
        foreach (var step in PartialList<Serialized>.GetRegistered())
            step.Processor?.DeriveTags(_source, result);
        return result;
    }

    public class Serialized : IPartialListItem
    {
        public SenderProcessor Processor;
    }
}
