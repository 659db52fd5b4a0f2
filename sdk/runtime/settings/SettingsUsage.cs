namespace Vantor.SDK;

/// <summary>What a settings class is for. Only the settings of the running game are ever loaded.</summary>
public enum SettingsUsage
{
    RuntimeProject = 0,
    EditorProject = 1,
    EditorUser = 2,
}
