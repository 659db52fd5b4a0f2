namespace Vantor.SDK;

/// <summary>One repair of a <see cref="VCReactor{T}"/>.</summary>
public abstract class VCPackBase
{
    /// <summary>Whether the repair runs with every new version.</summary>
    public bool AnyVersion;

    /// <summary>The version that brought the change.</summary>
    public GameVersion UpdateTo;
}
