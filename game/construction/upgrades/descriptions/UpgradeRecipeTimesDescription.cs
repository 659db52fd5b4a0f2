using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>Shows the share of time that is saved, and each known recipe's present time beside its time after the upgrade.</summary>
public class UpgradeRecipeTimesDescription : UpgradeDescription<UpgradeMultiplyRecipeTime>
{
    protected override void Complete(Description description, UpgradeMultiplyRecipeTime upgrade)
    {
        description.Subicons = [new(Icons.time.GetSprite(), "-" + MultiplierToText(1 - upgrade.TimeMultiplier))];
        foreach (var recipe in upgrade.Owner.GetData<ComponentJobQueueData>().GetBundleRecipes())
        {
            if (recipe.Level > Math.Max(Player.Current.level, upgrade.Owner.EntityData.Level))
                continue;
            var after = upgrade.Apply(recipe.Time);
            description.StatsValue.Add(new(recipe.Time, after, Language.SecToTime(recipe.Time), Language.SecToTime(after)) { Icon = recipe.Item.Icon });
        }
    }
}
