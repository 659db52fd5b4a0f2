namespace Vantor.Engine;

/// <summary>How a content operation ended.</summary>
public enum ContentStatus
{
    /// <summary>The operation is still running, or the handle is empty.</summary>
    None,
    Succeeded,
    Failed,
}
