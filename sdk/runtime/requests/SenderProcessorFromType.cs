namespace Vantor.SDK;

/// <summary>Adds tags to every sender whose source object is of a given class.</summary>
public class SenderProcessorFromType : SenderProcessorFromTag<SourceObjectTag>
{
    public TypeSerialized BaseType = new();
    public Sender Tags = new();

    protected override bool DeriveTags(object _originalSource, SourceObjectTag _tag, CompositeSender _tags)
    {
        if (!BaseType.Type.IsInstanceOfType(_originalSource))
            return false;
        _tags.AddSender(Tags);
        return true;
    }
}
