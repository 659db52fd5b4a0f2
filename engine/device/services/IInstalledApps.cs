namespace Vantor.Engine;

/// <summary>The other programs on the device.</summary>
public interface IInstalledApps
{
    /// <summary>Returns their identifiers, or null if the system has no such list.</summary>
    IReadOnlyList<string>? List();

    /// <summary>Starts one; false when it could not be started.</summary>
    bool Launch(string identifier);
}
