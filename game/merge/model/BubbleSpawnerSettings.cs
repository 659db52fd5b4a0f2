/*
 * Answers two questions about a merge result: IsInclude tests its level against the range, both
 * ends included, and CanSpawn tests the player's level and rolls the chance.
 */
namespace Vantor.Game;

/// <summary>How often merges to some levels leave a bubble.</summary>
public class BubbleSpawnerSettings
{
    [Stored, Description("the lowest and the highest level of the merge result")] IntPair recipeLevelBubble = new(1, 3);
    [Stored, Description("the player's level from which it applies")] int playerLevel = 1;
    [Stored, Description("the chance when an order wants the result")] float targetBubbleProbability = 0.5f;
    [Stored, Description("the chance otherwise")] float recipeBubbleProbability = 0.3f;

    /// <summary>
    /// A result whose recipe is not a ListRecipe has no level and never matches.
    /// </summary>
    public bool IsInclude(IElement element) =>
        element.Recipe is ListRecipe chain && chain.ElementLevel(element.Data) is var level && level >= recipeLevelBubble.Left && level <= recipeLevelBubble.Right;

    public bool CanSpawn(IElement element)
    {
        if (Player.Current.level < playerLevel)
            return false;
        var isWanted = ItemTargets.Current != null && ItemTargets.Current.Contains(element.Data.Item);
        // At a chance of 0.3, a roll of 0.29 spawns and 0.31 does not.
        return (isWanted ? targetBubbleProbability : recipeBubbleProbability) > Dice.Value;
    }
}
