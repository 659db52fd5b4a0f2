namespace Vantor.SDK;

/// <summary>What each kind of ground means.</summary>
[Settings(SettingsUsage.RuntimeProject, "Vantor/Map")]
public class MapSettings : Settings<MapSettings>
{
    [Stored] TagSettingsDict tagSettings = new();

    /// <summary>Null for a kind without settings.</summary>
    public static TagSettings GetSettings(Node.Tag _tag) => Instance.tagSettings[_tag];

    public static bool IsWalkable(Node.Tag _tag) => GetSettings(_tag)?.Walkable ?? false;

    /// <summary>For pictures of the grid; magenta for a kind without settings.</summary>
    public static Color GetColor(Node.Tag _tag) => GetSettings(_tag)?.Color ?? new Color(1, 0, 1);

    public class TagSettings
    {
        public bool Walkable = true;
        public Color Color = Color.White;
    }

    public class TagSettingsDict : IEnumDictionary<Node.Tag, int, TagSettings>;
}
