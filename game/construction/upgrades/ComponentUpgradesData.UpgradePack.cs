/*
 * Holds what one step in an entity's upgrades costs, requires and gives. ComponentUpgradesData
 * calls ConvertLegacyItems when the settings change, so that later prices come from ItemDynamics
 * alone. It asks AreConditionsTrue before it looks at the video or the price, and on success adds
 * Rewards and activates Upgrade.
 */
namespace Vantor.Game;

public partial class ComponentUpgradesData
{
    /// <summary>One upgrade with its price and requirements.</summary>
    public class UpgradePack
    {
        [Description("the effect that it switches on")]
        public UpgradeData Upgrade;

        /// <summary>
        /// When set, CanTakeUpgrade and TakeUpgrade do not look at the price.
        /// </summary>
        [Stored, Description("a video is watched instead of paying")]
        bool forAd;

        [Stored] string adTag = "ad_upgrade";

        [Stored, Description("a fixed price in the older form; use ItemDynamics")]
        Item[] legacyItems = [];

        [Description("the price; NU is the index of the pack, I that of the entity among its type, L the player's level")]
        public ItemDynamic[] ItemDynamics = [];

        /// <summary>
        /// Given when the pack is taken; a load only activates the upgrade again and does not add
        /// them.
        /// </summary>
        public Item[] Rewards = [];

        [Stored, Description("the seconds that it takes on a construction site")]
        int buildDuration;

        [Description("how the rewards are shown")]
        public DisplayType displayType = DisplayType.Normal;

        [Stored, Description("only a construction site enforces it; elsewhere add a level condition too")]
        int neededPlayerLevel;

        public ICondition AdditionalConditions;

        [Stored, Description("the key of its help text, in place of that of its description class")]
        string customUpgradeLocale;

        public bool ForAd => forAd;
        public string AdTag => adTag;
        public Item[] Items => legacyItems;
        public int BuildDuration => buildDuration;
        public int NeededPlayerLevel => neededPlayerLevel;
        public string CustomUpgradeLocale => customUpgradeLocale;
        public bool GotReward => Rewards is { Length: > 0 };

        public override string ToString() => $"Level {neededPlayerLevel}";

        internal bool AreConditionsTrue()
        {
            if (AdditionalConditions == null)
                return true;
            // The condition is set up only for this one reading, so the three steps must stay
            // together and in this order.
            AdditionalConditions.Init();
            var isTrue = AdditionalConditions.IsTrue;
            AdditionalConditions.DeInit();
            return isTrue;
        }

        internal void ConvertLegacyItems(ComponentUpgradesData data)
        {
            // Existing ItemDynamics win, and the old items are then dropped unconverted. Emptying
            // the list below leaves a second call nothing to convert.
            if (legacyItems is { Length: > 0 } && ItemDynamics is not { Length: > 0 })
            {
                ItemDynamics = ItemDynamic.AsItemsDynamic(legacyItems);
                EngineLog.Error($"Converted {legacyItems.Length} legacy items for {data}", data);
            }
            legacyItems = [];
        }
    }
}
