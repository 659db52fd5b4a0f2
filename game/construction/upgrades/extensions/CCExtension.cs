namespace Vantor.Game;

/// <summary>Raises a limit of the player from the moment its entity is built.</summary>
public abstract class CCExtension<TKey, TData> : CustomComponent, IExtension<TKey> where TKey : class where TData : ExtensionData<TKey>, new()
{
    [Stored] protected TData extensionData = new();

    public UpgradeExtension<TKey, TData> Upgrade { get; private set; }
    public ExtensionData<TKey> ExtensionData => extensionData;
    public CCConstructionSite Site => Owner.GetCustomComponent<CCConstructionSite>();

    bool WaitsForDeposits => Site is { UnderConstruction: false } && !Owner.isComplete;

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        Upgrade = CreateUpgrade();
        Upgrade.ExtensionData = extensionData;
        Upgrade.Init(owner, this);
        // During a load the entity has not read yet whether it is complete.
        Player.OnAfterLoaded += OnAfterLoaded;
        if (owner.Player.IsLoaded)
            OnAfterLoaded(owner.Player, false);
    }

    public override void DeInit()
    {
        base.DeInit();
        Upgrade.Deactivate();
        Upgrade.DeInit(Owner);
        Player.OnAfterLoaded -= OnAfterLoaded;
        EntityBase.OnComplete -= OnCompleted;
    }

    public int GetNeededLevel() => WaitsForDeposits ? Site.NeededPlayerLevel : -1;

    public bool AdditionalConditionComplete() => WaitsForDeposits && Site.AdditionalConditionsComplete;

    public EntityBase GetOwner() => Owner;

    public UpgradeData GetUpgradeData() => Upgrade;

    protected abstract UpgradeExtension<TKey, TData> CreateUpgrade();

    void OnAfterLoaded(Player player, bool isFirstLoad)
    {
        Player.OnAfterLoaded -= OnAfterLoaded;
        if (Owner.isComplete)
            Upgrade.Activate(Owner);
        else
            EntityBase.OnComplete += OnCompleted;
    }

    // A construction site completes its entity too, so this event covers every way to build.
    void OnCompleted(EntityBase entity)
    {
        if (entity != Owner)
            return;
        EntityBase.OnComplete -= OnCompleted;
        Upgrade.Activate(Owner);
    }
}
