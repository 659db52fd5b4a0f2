/*
 * Puts the one affected item in the main icon, or the coin with the items as subicons when there
 * are none or several.
 */
using Vantor.Game.Descriptions;

namespace Vantor.Game;

public class UpgradeIncreasePriceDescription : UpgradeDescription<UpgradeIncreasePrice>
{
    protected override void Complete(Description description, UpgradeIncreasePrice upgrade)
    {
        // A multiplier of 1 and an addition of 0 change nothing, so each is left out of the text.
        var change = (upgrade.Multiplier != 1 ? MultiplierToText(upgrade.Multiplier) : "") + (upgrade.Add != 0 ? AddToText(upgrade.Add) : "");
        description.Help = "UpgradeRecipeIncome".Localize();
        if (upgrade.Items is [var only])
        {
            (description.Icon, description.Subicons) = (new Item(only).Icon, [new(Item.Coin.Icon, change)]);
            return;
        }
        (description.Icon, description.Text, description.hintSubIcon) = (Item.Coin.Icon, change, true);
        description.Subicons = Array.ConvertAll(upgrade.Items, static id => new IconWithText(new Item(id).Icon, ""));
    }
}
