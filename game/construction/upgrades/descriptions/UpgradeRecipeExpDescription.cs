/*
 * Presents the upgrade's multiplier as a bonus on the experience item, using the subicons from
 * Bonus.
 */
using Vantor.Game.Descriptions;

namespace Vantor.Game;

public class UpgradeRecipeExpDescription : UpgradeDescription<UpgradeRecipeExp>
{
    protected override void Complete(Description description, UpgradeRecipeExp upgrade) => description.Subicons = Bonus(Item.Experience, upgrade.Multiplier);
}
