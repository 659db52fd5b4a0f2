/*
 * Works out an upgrade's gain as the difference from the last earlier pack that extends the same
 * kind of key, then adds the step of the owner's own extension component.
 */
using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>Shows the capacity now and after the upgrade.</summary>
public abstract class ExtensionDescription<TKey, TData> : UpgradeDescription<IExtension<TKey>> where TKey : class where TData : ExtensionData<TKey>, new()
{
    protected override void Complete(Description description, IExtension<TKey> upgrade)
    {
        var (owner, data) = (upgrade.GetOwner(), upgrade.ExtensionData);
        var upgrades = owner.GetData<ComponentUpgradesData>();
        var index = upgrades == null ? -1 : upgrades.IndexOf(upgrade.GetUpgradeData());
        var previous = 0d;
        // The last match wins: after packs that give 10 and 25, one that gives 40 counts as 15, so
        // a capacity of 100 is shown growing to 115. With an index of -1 the loop is skipped.
        for (var i = 0; i < index; i++)
            if (upgrades.Upgrades[i].Upgrade is IExtension<TKey> earlier)
                previous = earlier.ExtensionData.GetIncreaseCapacity(i);
        var delta = data.GetIncreaseCapacity(index) - previous;
        // The component's own upgrade is in no pack, and must not be counted twice.
        if (owner.GetCustomComponent<CCExtension<TKey, TData>>()?.ExtensionData is { } own && own != data)
            delta += own.GetIncreaseCapacity(index) - own.GetIncreaseCapacity(index - 1);
        description.StatsValue = [new(data.GetCurrentCapacity(), data.GetCurrentCapacity() + delta) { Icon = data.GetIcon() }];
    }
}
