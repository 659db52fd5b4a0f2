/*
 * Fills the values that the construction window's panel shows from one site. UIConstruction calls
 * Init when it opens, changes site or redraws, and each call replaces all the values, so nothing
 * of the previous site stays behind. The upgrade's values come through FindUpgrade, and the time
 * and rewards share one list.
 */
namespace Vantor.Game;

/// <summary>Tells what a site will bring: its picture and text, its time and rewards, or the values before and after its upgrade.</summary>
public class UIConstructionInfoPanel : SceneComponent, IViewModel
{
    public enum Modes
    {
        Repair = 0,
        Upgrade = 1,
    }

    [Stored, Description("keys of texts that get the level as {0}")]
    string currentUpgradeLocale, nextUpgradeLocale;

    public BDEnum<Modes> Mode { get; } = new();
    public BDList<Descriptions.Description.Stats> UpgradeStatValues { get; } = new();
    public BDList<IconWithText> SubIcons { get; } = new();
    public BDSprite Icon { get; } = new();

    /// <summary>The key of the help text.</summary>
    public BDString Description { get; } = new();

    public BDString NextUpgradeTitle { get; } = new();
    public BDString CurrentUpgradeTitle { get; } = new();

    /// <summary>The time that the work takes, and then its rewards.</summary>
    public BDList<ILabeledIcon> Terms { get; } = new();

    public void Init(IConstructionSite site)
    {
        // Without a site the panel keeps what it showed before.
        if (site == null)
            return;
        // At level 2 the current title gets 2 and the next one gets 3.
        var level = site.GetBuildingLevel();
        Mode.Value = site.Repaired ? Modes.Upgrade : Modes.Repair;
        // A site that is not yet repaired shows its title without a level.
        CurrentUpgradeTitle.Value = site.Title.Localize()
            + (site.Repaired && !string.IsNullOrWhiteSpace(currentUpgradeLocale) ? " " + Language.Get(currentUpgradeLocale, level.ToString()) : "");
        NextUpgradeTitle.Value = Language.Get(nextUpgradeLocale, (level + 1).ToString());
        Icon.Value = site.Icon;
        Description.Value = site.Description;
        // Another kind of site becomes null in the cast, and a null description empties both lists
        // below.
        var description = FindUpgrade(site as CCConstructionSite)?.GetDescription();
        UpgradeStatValues.Replace(description?.StatsValue ?? []);
        SubIcons.Replace(description?.Subicons ?? []);
        // A site that takes no time gets no time entry; one with a duration and two rewards gets
        // three terms, the time first.
        List<ILabeledIcon> terms = site.BuildDuration > 0 ? [new IconWithText(Icons.time.GetSprite(), Language.SecToTime(site.BuildDuration))] : [];
        terms.AddRange(site.BuildRewards.ConvertAll(static reward => new IconWithText(reward.Icon, AddedText(reward))));
        Terms.Replace(terms);
    }

    static string AddedText(Item reward) => UpgradeDescription.AddToText(reward.Count);

    /// <summary>
    /// A repaired site describes its next upgrade, and an unrepaired one the data of the owner's
    /// extension. Either may be null.
    /// </summary>
    static UpgradeData FindUpgrade(CCConstructionSite site) =>
        site == null ? null : site.Repaired ? site.UpgradePack?.Upgrade : site.Owner.GetCustomComponent<IExtension>()?.GetUpgradeData();
}
