namespace Vantor.Game;

/// <summary>
/// Makes its entity a construction site. While the entity is unfinished, the price is that of its shop pack, or else the one written here.
/// Once it is finished, the price is that of its next upgrade.
/// </summary>
public partial class CCConstructionSite : CustomComponent, IConstructionSite, ILeveled, IStored
{
    [Stored, Description("in seconds")] int buildDuration;
    [Stored] List<Item> price = [];
    [Stored, Description("what the player has handed in so far")] List<Item> depositedItems = [];
    [Stored] List<Item> buildRewards = [];

    [Stored, Description("the key of its help text")]
    string description;

    [Stored, Description("the entity is finished from the start, and the site only builds its upgrades")]
    bool repaired;

    [Stored] int neededPlayerLevel = 1;
    [Stored] ICondition additionalConditions;
    [Stored("endTime"), Description("the second of the clock at which construction ends; the game sets it")] long storedEndTime;
    [Stored, Description("the game sets it while the timer runs")] bool underConstruction;

    [Stored, Description("the index of the shop pack with which the entity was bought")]
    int shopPackID = -1;

    EntityConstructionProcess process;
    Moment endTime;

    public int BuildDuration => buildDuration;
    public List<Item> Price => price;
    public List<Item> DepositedItems => depositedItems;
    public List<Item> BuildRewards => buildRewards;
    public string Description => description;
    public bool Repaired => repaired;
    public long EndTime => endTime;
    public bool UnderConstruction => underConstruction;
    public IConstructionProcess Process => process;
    public int NeededPlayerLevel => Math.Max(neededPlayerLevel, GetRecipeNeededPlayerLevel());
    public bool AdditionalConditionsComplete => additionalConditions?.IsTrue ?? true;
    public SceneObject ViewSceneObject => Owner.ViewGameObject;
    public Sprite Icon => Owner.EntityData.Icon;
    public string Title => Owner.EntityData.ObjectName;
    public bool CanBuildMore => !repaired || UpgradePack != null;
    public bool IsUpgradeable => true;
    public ComponentShopData ShopData => Owner.EntityData.GetData<ComponentShopData>();
    public EntityBuildData ShopPack => ShopData != null && shopPackID >= 0 && shopPackID < ShopData.ShopPacks.Length ? ShopData.ShopPacks[shopPackID] : null;

    /// <summary>Null when the entity has no packs.</summary>
    public ComponentUpgradesData UpgradesData => Owner.GetData<ComponentUpgradesData>() is { UpgradeCount: > 0 } upgrades ? upgrades : null;

    public ComponentUpgradesData.UpgradePack UpgradePack => UpgradesData == null ? null : UpgradesData.NextUpgrade;

    int ILeveled.Level => neededPlayerLevel;

    public int GetBuildingLevel()
    {
        if (!repaired)
            return 0;
        return UpgradesData is not { } upgrades ? 1 : 1 + (upgrades.NextUpgradeIndex >= 0 ? upgrades.NextUpgradeIndex : upgrades.UpgradeCount);
    }

    /// <summary>The level of the entity's first recipe, or 0.</summary>
    public int GetRecipeNeededPlayerLevel()
    {
        if (Owner.GetData<ComponentJobQueueData>() is not { RecipeList.Count: > 0 } jobs)
            return 0;
        var lowest = int.MaxValue;
        foreach (var recipe in jobs.RecipeList)
            lowest = Math.Min(lowest, recipe.Level);
        return lowest;
    }

    void IStored.BeforeStored() => storedEndTime = endTime;

    void IStored.AfterLoaded() => endTime = Moment.Read(storedEndTime);

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        if (!repaired)
            owner.isComplete = false;
        // The storage keeps only the type, so the entity would come back unfinished and without its deposits.
        if (owner.GetData<ComponentMapObjectData>() is { } map)
            map.Storeable = false;
        additionalConditions?.Init();
        process = new EntityConstructionProcess(this);
        Process.OnSpendDepositedItems += OnSpendDepositedItems;
        Process.OnConstructionStarted += SetConstructionTime;
        Process.OnClearConstructionData += ClearConstructionData;
        Process.OnSpeedUp += SpeedUp;
        Process.OnRepair += Repair;
        Process.OnComplete += UpdateData;
        ConstructionSites.Add(this);
        // During a load the entity has not read its save yet, and a reward could not be paid.
        if (owner.Player.IsLoaded)
            Resume();
        else
            Player.OnLoadFinished += OnLoadFinished;
    }

    public override void DeInit()
    {
        base.DeInit();
        Player.OnLoadFinished -= OnLoadFinished;
        additionalConditions?.DeInit();
        process.Dispose();
    }

    public void SetShopPack(int shopPackID)
    {
        this.shopPackID = shopPackID;
        UpdateData();
    }

    /// <summary>Takes price, rewards, time and level from the next upgrade or the shop pack. Without either it keeps its own.</summary>
    public void UpdateData()
    {
        if (Owner == null || !IsInitialized)
            return;
        if (Owner.isComplete && UpgradePack is { } upgrade)
        {
            (price, buildRewards) = ([.. UpgradesData.GetRequiredItems(upgrade)], [.. upgrade.Rewards ?? []]);
            (buildDuration, neededPlayerLevel) = (upgrade.BuildDuration, upgrade.NeededPlayerLevel);
            description = upgrade.Upgrade.GetDescription()?.Help;
            additionalConditions?.DeInit();
            // The pack starts and stops its own condition whenever it is asked, so the site watches a copy.
            additionalConditions = upgrade.AdditionalConditions == null ? null : StoredFields.Copy(upgrade.AdditionalConditions);
            additionalConditions?.Init();
        }
        else if (!Owner.isComplete && ShopPack is { } pack)
            (price, buildRewards, buildDuration, neededPlayerLevel) = ([.. pack.FinalizePrice ?? []], [.. pack.Rewards], pack.time, pack.level);
    }

    void OnLoadFinished(Player player, bool isFirstLoad)
    {
        if (player != Owner.Player)
            return;
        Player.OnLoadFinished -= OnLoadFinished;
        // The entity may have been saved before its type had a site.
        repaired |= Owner.isComplete;
        Resume();
    }

    void Resume()
    {
        UpdateData();
        process.CheckTime();
    }

    void OnSpendDepositedItems(List<Item> items) => depositedItems = items;

    void SetConstructionTime() => (underConstruction, endTime) = (true, Clocks.time + buildDuration);

    void ClearConstructionData() => (underConstruction, endTime) = (false, 0);

    void Repair() => repaired = true;

    void SpeedUp()
    {
        endTime = Clocks.time;
        process.CheckTime();
    }
}
