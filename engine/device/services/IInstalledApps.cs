namespace Vantor.Engine;

/// <summary>The other programs on the device.</summary>
public interface IInstalledApps
{
    /// <summary>Their identifiers; null where the system gives no such list.</summary>
    IReadOnlyList<string>? List();

    /// <summary>Starts one; false when it could not be started.</summary>
    bool Launch(string identifier);
}
