namespace Vantor.SDK;

/// <summary>Loads all settings before the first scene.</summary>
public static class SettingsPreloader
{
    [AtStart(StartPhase.BeforeFirstScene, -1000)]
    static void Init() => AssetStore.LoadAll<Settings>("");
}
