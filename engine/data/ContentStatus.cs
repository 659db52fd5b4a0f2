namespace Vantor.Engine;

/// <summary>How a content operation ended.</summary>
public enum ContentStatus
{
    /// <summary>It still runs, or there is none.</summary>
    None,
    Succeeded,
    Failed,
}
