namespace Vantor.SDK;

/// <summary>Derives further tags while a sender is built.</summary>
public abstract class SenderProcessor
{
    /// <summary>Adds to the tags; answers whether it did.</summary>
    public abstract bool DeriveTags(object _originalSource, CompositeSender _tags);
}
