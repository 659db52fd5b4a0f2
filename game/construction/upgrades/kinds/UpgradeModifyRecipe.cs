namespace Vantor.Game;

/// <summary>The base of upgrades that change recipes. Every entity has its own copy of them, so the others of its type are not affected.</summary>
public abstract class UpgradeModifyRecipe : UpgradeData
{
    /// <summary>The queue that was changed; null while the upgrade is not active.</summary>
    protected ComponentJobQueueData Jobs { get; private set; }

    protected override void OnActivated()
    {
        Jobs = Owner.GetData<ComponentJobQueueData>();
        if (Jobs != null)
            SetForJob(Jobs, true);
    }

    protected override void OnDeactivated()
    {
        if (Jobs != null)
            SetForJob(Jobs, false);
        Jobs = null;
    }

    /// <summary>Applies the change, or takes it back.</summary>
    protected abstract void SetForJob(ComponentJobQueueData job, bool isActive);
}
