/*
 * Takes the icon from the recipe's item and the subicons from its component changes; when Mods is
 * empty, both keep their earlier values.
 */
using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>Describes only the first recipe that is changed.</summary>
public class UpgradeModifyRecipeComponentsDescription : UpgradeDescription<UpgradeModifyRecipeComponents>
{
    protected override void Complete(Description description, UpgradeModifyRecipeComponents upgrade)
    {
        if (upgrade.Mods is [var mod, ..])
            (description.Icon, description.Subicons) = (new Item(mod.RecipeForItem).Icon, Changes(mod.RecipeDelta));
    }
}
