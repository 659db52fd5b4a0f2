namespace Vantor.SDK;

/// <summary>The icons of the social networks.</summary>
public class DBSocialIcons : DataAsset
{
    static DBSocialIcons instance;

    [Stored, Description("each is named like its network's key, in lower case")] Sprite[] sprites = [];
    [Stored] Sprite defaultIcon;

    public static Sprite GetIcon(string name)
    {
        if (instance == null)
            instance = AssetStore.Load<DBSocialIcons>(nameof(DBSocialIcons));
        if (instance == null || string.IsNullOrWhiteSpace(name))
            return null;
        name = name.Trim().ToLowerInvariant();
        if (Array.Find(instance.sprites, sprite => sprite.ObjectName == name) is { } found)
            return found;
        EngineLog.Error("Social icon not found: " + name);
        return instance.defaultIcon;
    }
}
