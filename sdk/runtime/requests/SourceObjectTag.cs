namespace Vantor.SDK;

/// <summary>The object that sent the request. A sender has one such tag.</summary>
public class SourceObjectTag(object _sourceObject) : SenderTag<SourceObjectTag>
{
    public object SourceObject { get; } = _sourceObject;
}
