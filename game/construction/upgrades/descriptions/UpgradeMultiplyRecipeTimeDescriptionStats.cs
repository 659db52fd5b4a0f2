using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>Compares the time factor with that of the pack before, for upgrades that replace each other.</summary>
public class UpgradeMultiplyRecipeTimeDescriptionStats : UpgradeDescription<UpgradeMultiplyRecipeTime>
{
    protected override void Complete(Description description, UpgradeMultiplyRecipeTime upgrade)
    {
        var upgrades = upgrade.Owner.GetData<ComponentUpgradesData>();
        var (before, after) = (1f, upgrade.TimeMultiplier);
        for (var i = 0; i < upgrades.IndexOf(upgrade); i++)
            if (upgrades.Upgrades[i].Upgrade is UpgradeMultiplyRecipeTime earlier)
                before = earlier.TimeMultiplier;
        description.StatsValue = [new(before * 100, after * 100, MultiplierToText(before), MultiplierToText(after))];
    }
}
