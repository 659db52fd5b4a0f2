/*
 * Holds the formula for the premium price of a pack and evaluates it with the pack's index and the
 * player's level.
 */
namespace Vantor.Game;

/// <summary>The controller of all upgrades.</summary>
public class ComponentUpgrades : ComponentController<ComponentUpgradesSettings, ComponentUpgradesData>
{
    /// <summary>
    /// The default gives 2, 6 and 12 for the indices 0, 1 and 2, and ignores L.
    /// </summary>
    [Stored, Description("the premium price of a pack; l is its index, L the player's level")]
    Expression buyUpgradePrice = new("(l+2)*(l+1)");

    [Stored, Id(typeof(ItemDatabase)), Description("the item in which buyUpgradePrice is paid")] int buyUpgradeCurrency;

    public override string NameShort => "UPG";
    public override string NameFull => "Upgrades";

    public Item GetBuyUpgradePrice(int upgradeLevel) =>
        new(buyUpgradeCurrency, buyUpgradePrice.Evaluate(new("L", Player.Current.level), new("l", upgradeLevel)));
}
