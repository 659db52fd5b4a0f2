namespace Vantor.SDK;

/// <summary>Base of processors that look at one tag, and do nothing without it.</summary>
public abstract class SenderProcessorFromTag<T> : SenderProcessor where T : ISenderTag
{
    public override bool DeriveTags(object _originalSource, CompositeSender _tags) =>
        _tags.FindTag<T>() is { } tag && DeriveTags(_originalSource, tag, _tags);

    protected abstract bool DeriveTags(object _originalSource, T _tag, CompositeSender _tags);
}
