using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>Describes an upgrade by the icon of its owner. The help key is the name of the class, unless the pack has its own.</summary>
public class UpgradeDescription
{
    public static string MultiplierToText(float m) => $"{(int)MathF.Round(m * 100)}%";

    public static string AddToText(double added) => (added >= 0 ? "+" : "-") + Math.Abs(added).ToStringShortened();

    public virtual Description GetDescription(UpgradeData upgrade)
    {
        var owner = upgrade.Owner;
        var upgrades = owner == null ? null : owner.GetData<ComponentUpgradesData>();
        var key = upgrades == null ? null : upgrades.GetUpgrade(upgrades.IndexOf(upgrade))?.CustomUpgradeLocale;
        return new Description(owner == null ? null : owner.EntityData.Icon, string.IsNullOrWhiteSpace(key) ? GetType().Name : key);
    }

    protected static IconWithText[] Changes(IEnumerable<Item> items) =>
        Array.ConvertAll<Item, IconWithText>([.. items], static item => new(item.Icon, AddToText(item.Count)));

    protected static IconWithText[] Bonus(ItemData item, float multiplier) => [new(item.Icon, $"+{(int)MathF.Round((multiplier - 1) * 100)}%")];
}

/// <summary>The base of the descriptions of one kind of upgrade. Other kinds, and upgrades without an owner, get the plain description.</summary>
public abstract class UpgradeDescription<T> : UpgradeDescription where T : class
{
    public override Description GetDescription(UpgradeData upgrade)
    {
        var description = base.GetDescription(upgrade);
        if (upgrade.Owner != null && upgrade is T kind)
            Complete(description, kind);
        return description;
    }

    protected abstract void Complete(Description description, T upgrade);
}
