namespace Vantor.Game;

/// <summary>How grand a lootbox looks in its window. It has no effect on the reward.</summary>
public enum LootboxLevel : byte
{
    Normal = 0,
    Rare = 1,
    Epic = 2,
    Legendary = 3,
}
