/*
 * Looks up lootbox records, their presenters and the bonus state in one shared asset. The static
 * methods cope with a missing Instance by returning null or false, so callers such as
 * LootboxBuilder handle it like an unknown id. Negative ids are never searched for, which lets -1
 * mean "none".
 */
namespace Vantor.Game;

/// <summary>The designers' settings of all lootboxes.</summary>
public class LootboxData : DataAssetInstance<LootboxData>
{
    [Description("while the player has this effect, lootboxes also give their bonus reward")]
    public EffectData bonusReward;

    /// <summary>
    /// Searched from the front, so of two records with the same id only the first can be found.
    /// </summary>
    public LootboxRecord[] lootboxes = [];

    [Description("the animation of an owner that has no row in characters")]
    public string defaultAnimation = "Happy";

    [Description("an owner that has no row in characters is shown as a still picture")]
    public bool defaultIsStaticPrefab;

    public LootboxCharacter[] characters = [];

    public static bool IsBonusAllowed() => Instance != null && Instance.bonusReward != null && Instance.bonusReward.IsActive;

    /// <summary>Returns null for an unknown id.</summary>
    public static LootboxRecord GetLootboxRecord(int id) =>
        id < 0 || Instance == null ? null : Array.Find(Instance.lootboxes, record => record.id == id);

    /// <summary>Returns the generator of the lootbox's main reward, or null.</summary>
    public static TaskData GetRewardGenerator(int id) =>
        GetLootboxRecord(id) is var record && record != null ? TaskDatabase.Get(record.rewardGenerator) : null;

    /// <summary>Returns who presents the lootboxes of that owner, or null.</summary>
    public static CharacterPrefabs.DisplayCharacter GetCharacter(int entityId)
    {
        if (entityId < 0 || Instance == null)
            return null;
        // A row of its own ends the search even if its majorCharacter is empty: the result is then
        // null, and the registry is not asked.
        if (Array.Find(Instance.characters, row => row.entity == entityId) is { } own)
            return own.majorCharacter;
        var registry = CharacterPrefabs.Instance;
        if (registry == null || Array.Find(registry.Prefabs, row => row.Entity != null && row.Entity.ID == entityId) is not { } registered)
            return null;
        // Built anew on each call from the default settings, so changing the result does not
        // affect the registry's row.
        return new(registered.Entity) { Animation = Instance.defaultAnimation, IsStaticPrefab = Instance.defaultIsStaticPrefab };
    }
}
