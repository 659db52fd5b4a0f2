namespace Vantor.SDK;

/// <summary>Tags for everything of one class that asks.</summary>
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
