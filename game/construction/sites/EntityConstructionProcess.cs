namespace Vantor.Game;

/// <summary>The process of an entity's site. It completes the entity the first time, and activates the next upgrade each later time.</summary>
public class EntityConstructionProcess(CCConstructionSite entitySite) : ConstructionProcess<CCConstructionSite>(entitySite)
{
    readonly EntityBase owner = entitySite.Owner;

    /// <summary>Raised for the sites of all entities, after the event of their own process.</summary>
    public static new event Action<EntityBase> OnComplete, OnReadyForComplete;

    public override void ConfirmConstructionComplete()
    {
        owner.isComplete = true;
        owner.OnBuild();
        base.ConfirmConstructionComplete();
        OnComplete?.Invoke(owner);
    }

    protected override string GetPaymentTag() => owner.EntityData.Settings.PaymentTag;

    protected override void RaiseReadyForComplete()
    {
        base.RaiseReadyForComplete();
        OnReadyForComplete?.Invoke(owner);
    }

    protected override void EndConstruction()
    {
        if (site.Repaired)
            UpgradeBuilding();
        base.EndConstruction();
    }

    void UpgradeBuilding()
    {
        if (site.UpgradesData is not { } upgrades)
            return;
        var index = upgrades.NextUpgradeIndex;
        if (index < 0)
        {
            EngineLog.Error("site.UpgradePack is null on " + site.Title, owner);
            return;
        }
        upgrades.ActivateAlone(index);
        ComponentUpgradesData.CallUpgradeReceived(upgrades, index);
    }
}
