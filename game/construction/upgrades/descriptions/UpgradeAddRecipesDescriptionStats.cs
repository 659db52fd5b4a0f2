/*
 * Lists the item of each new recipe with its signed count, and lets the first one's icon be the
 * hint.
 */
using Vantor.Game.Descriptions;

namespace Vantor.Game;

public class UpgradeAddRecipesDescriptionStats : UpgradeDescription<UpgradeAddRecipes>
{
    protected override void Complete(Description description, UpgradeAddRecipes upgrade) =>
        (description.Subicons, description.hintSubIcon) = (Changes(upgrade.NewRecipes.ConvertAll(static recipe => recipe.Item)), true);
}
