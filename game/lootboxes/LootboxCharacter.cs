namespace Vantor.Game;

/// <summary>Says who presents the lootboxes of one owner.</summary>
public class LootboxCharacter
{
    [Id(typeof(EntityDatabase)), Description("the owner, which is normally an entity type")]
    public int entity;

    public CharacterPrefabs.DisplayCharacter majorCharacter;
}
