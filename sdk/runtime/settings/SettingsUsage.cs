namespace Vantor.SDK;

/// <summary>Whom a settings class serves; only those of the running game are ever loaded.</summary>
public enum SettingsUsage
{
    RuntimeProject = 0,
    EditorProject = 1,
    EditorUser = 2,
}
