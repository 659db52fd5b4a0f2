namespace Vantor.Engine;

/// <summary>Settings that the makers can change without a new version.</summary>
public interface IRemoteValues
{
    /// <summary>Raised when new values have arrived.</summary>
    event Action? Loaded;

    IReadOnlyDictionary<string, string> Values { get; }

    /// <summary>Asks for the newest values.</summary>
    void Refresh();
}
