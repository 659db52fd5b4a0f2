namespace Vantor.SDK;

/// <summary>The object that asked. A sender has one.</summary>
public class SourceObjectTag(object _sourceObject) : SenderTag<SourceObjectTag>
{
    public object SourceObject { get; } = _sourceObject;
}
