namespace Vantor.Game;

/// <summary>Shows the level of a building that is upgraded on its construction site, and a bubble when the player may start the next step.</summary>
public class ConstructionUpgradeView : UpgradeBubbleView
{
    [Stored, Description("a mode for each level from 0; higher levels show the last mode but one, and the last is for the fully upgraded building")]
    ModeSwitcher modeSwitcher;

    CCConstructionSite site;

    public override void Init(EntityBase _base, EntityData _data)
    {
        if (_base == null || _data == null)
            return;
        if (modeSwitcher == null)
        {
            EngineLog.Error($"[{GetType().Name}: {ObjectName}] modeSwitcher is null", this);
            return;
        }
        base.Init(_base, _data);
        site = _base.GetCustomComponent<CCConstructionSite>();
        if (site == null)
            return;
        Player.OnLevelUp += OnLevelUp;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        site.Process.OnConstructionStarted += Refresh;
        site.Process.OnComplete += Refresh;
        Refresh();
    }

    protected override void OpenWindow() => site.AnswerTap();

    protected override void Unsubscribe()
    {
        Player.OnLevelUp -= OnLevelUp;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        if (site == null)
            return;
        site.Process.OnConstructionStarted -= Refresh;
        site.Process.OnComplete -= Refresh;
    }

    void OnLevelUp(Player player) => Refresh();

    void OnItemsUpdate(int id, double count, SceneObject source) => Refresh();

    void Refresh()
    {
        modeSwitcher.Mode = site.CanBuildMore ? Math.Min(site.GetBuildingLevel(), modeSwitcher.Count - 2) : modeSwitcher.Count - 1;
        IsReadyForUpgrade = site is { CanBuildMore: true, Repaired: true, UnderConstruction: false } && Player.Current.level >= site.NeededPlayerLevel;
        CanPay = PlayerItems.Current.CanRemoveItems(site.GetMissingItems());
    }
}
