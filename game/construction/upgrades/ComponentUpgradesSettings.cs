/*
 * Sets the number of packs, and which class UpgradeData.GetDescription creates for a kind of
 * upgrade.
 */
namespace Vantor.Game;

public class ComponentUpgradesSettings : ComponentSettings<ComponentUpgrades>
{
    /// <summary>
    /// With 3, a list of five loses its last two packs and a list of one gains two empty ones.
    /// </summary>
    [Description("how many packs every type of the category has; -1 lets each type have those that it lists")]
    public int UpgradeCount = -1;

    [Description("which class describes which kind of upgrade; the first map of a kind counts")]
    public List<DescriptionMap> DescriptionMaps = [];

    public class DescriptionMap
    {
        public TypeSerialized UpgradeType = new(), DescriptionType = new();
    }
}
