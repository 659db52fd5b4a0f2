namespace Vantor.SDK;

/// <summary>Required on each class derived from <see cref="Settings{T"/>}. It names the asset if its name differs from that of the class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class SettingsAttribute(SettingsUsage _usage = SettingsUsage.RuntimeProject, string _displayPath = "", string _filename = "") : Attribute
{
    public readonly SettingsUsage usage = _usage;

    /// <summary>The place in the menus of tools.</summary>
    public readonly string displayPath =
        _displayPath == null ? null : (_usage == SettingsUsage.EditorUser ? "Preferences/" : "Project/") + _displayPath;

    public readonly string filename = _filename;
}
