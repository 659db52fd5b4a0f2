/*
 * Presents the upgrade's multiplier as a bonus on the coin item, using the subicons from Bonus.
 */
using Vantor.Game.Descriptions;

namespace Vantor.Game;

public class UpgradeRecipeIncomeDescription : UpgradeDescription<UpgradeRecipeIncome>
{
    protected override void Complete(Description description, UpgradeRecipeIncome upgrade) => description.Subicons = Bonus(Item.Coin, upgrade.Multiplier);
}
