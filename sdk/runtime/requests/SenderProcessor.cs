namespace Vantor.SDK;

/// <summary>Derives further tags while a sender is built.</summary>
public abstract class SenderProcessor
{
    /// <summary>Adds derived tags, and returns whether it added any.</summary>
    public abstract bool DeriveTags(object _originalSource, CompositeSender _tags);
}
