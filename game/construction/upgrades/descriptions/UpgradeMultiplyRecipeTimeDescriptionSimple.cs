/*
 * Pairs the time icon with the text of the factor itself, without comparing it to earlier packs or
 * recipe times.
 */
using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>Shows the time factor as a percentage.</summary>
public class UpgradeMultiplyRecipeTimeDescriptionSimple : UpgradeDescription<UpgradeMultiplyRecipeTime>
{
    protected override void Complete(Description description, UpgradeMultiplyRecipeTime upgrade) =>
        description.Subicons = [new(Icons.time.GetSprite(), MultiplierToText(upgrade.TimeMultiplier))];
}
