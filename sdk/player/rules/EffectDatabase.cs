namespace Vantor.SDK;

/// <summary>The database of boosts.</summary>
public class EffectDatabase : Database<EffectDatabase, EffectData, EffectDatabase.CategorySettings>
{
    /// <summary>Null when no effect has that name.</summary>
    public static EffectData GetEntryByName(string name) => Get(name);

    public class CategorySettings : Settings;
}
