namespace Vantor.Game;

/// <summary>Waits until one of the targets has taken an upgrade.</summary>
public class TutorialConditionUpgradeLevel : TutorialCondition
{
    [Stored, Description("1 is the first upgrade; for a target with a construction site, the level of the building")]
    int level = 1;

    CCConstructionSite site;

    public bool CheckComplete() =>
        GetTargets<EntityBase>().Find(target => target.GetData<ComponentUpgradesData>() is { } upgrades && upgrades.IsUpgradeTaken(level - 1)) != null;

    protected override void Begin()
    {
        site = GetTarget<EntityBase>().GetCustomComponent<CCConstructionSite>();
        if (CheckComplete() || site?.GetBuildingLevel() >= level)
            Complete();
        else if (site == null)
            ComponentUpgradesData.OnUpgradeRecieved += OnUpgrade;
        else
            site.Process.OnComplete += OnBuilt;
    }

    protected override void End()
    {
        ComponentUpgradesData.OnUpgradeRecieved -= OnUpgrade;
        if (site != null)
            site.Process.OnComplete -= OnBuilt;
        site = null;
    }

    void OnUpgrade(ComponentUpgradesData data, int index)
    {
        if (CheckComplete())
            Complete();
    }

    void OnBuilt()
    {
        if (site?.GetBuildingLevel() >= level)
            Complete();
    }
}
