/*
 * Holds the repair progress of one entity, a repaired flag and a finish time, and derives from
 * them whether it is broken, being worked on or out of time. Setting the flag or a finish time
 * above 0 also enters the entity in a static set for its type, and the size of that set decides
 * which pack the entities still broken get. From OnViewEnable on, Watch listens to the condition
 * of the current pack, and CheckUnlock hands control to ComponentRepairable, which runs the repair
 * and writes the progress back here.
 */
namespace Vantor.Game;

/// <summary>What the repair of one entity costs, and how far it has come.</summary>
public class ComponentRepairableData : ComponentData<ComponentRepairable, ComponentRepairableSettings>, IRepairData
{
    const byte HiddenPriority = 100;

    // By the id of the type. An entity counts from the start of its repair.
    static readonly Dictionary<int, HashSet<ComponentRepairableData>> repairedComponentsDictionary = [];

    [Description("its entities begin as ruins")]
    public bool isRepairable;

    [Description("only those that designers placed begin as ruins; those from the shop are whole")]
    public bool onlyDefaultEntities;

    [Description("it cannot be seen or tapped until its condition is met")]
    public bool hiddenBeforeUnlocked;

    [Description("the first pack whose maxCount is above the number of repaired entities of the type applies")]
    public BuildPrice[] repairingDataPacks = [];

    bool isRepaired;
    Moment repairingFinishTime;
    BuildPrice repairingData;
    /// <summary>
    /// The condition subscribed to now, or null. Watch alone changes it, so the old one is released
    /// before the next is initialized.
    /// </summary>
    UnlockCondition watched;

    public bool IsRepairable => isRepairable;

    public bool IsRepaired
    {
        get => isRepaired;
        set
        {
            isRepaired = value;
            if (!value)
                return;
            MarkAsRepaired();
            Delay.RemoveQueue(this);
        }
    }

    /// <summary>The second of the clock at which the work ends; 0 before it has started.</summary>
    public long RepairingFinishTime
    {
        get => repairingFinishTime;
        set
        {
            repairingFinishTime = value;
            if (value > 0)
                MarkAsRepaired();
        }
    }

    /// <summary>The repair has not started.</summary>
    public bool IsBroken => !isRepaired && repairingFinishTime < 1;

    public bool IsRepairing => !isRepaired && repairingFinishTime > 0;
    /// <summary>
    /// With a finish time of 100 this is false at second 100 and true at 101. IsRepairing stays
    /// true then, so this has to be asked first, as ComponentRepairable.CheckState does.
    /// </summary>
    public bool IsRepairTimeout => IsRepairing && repairingFinishTime < Clocks.time;

    /// <summary>The repair is free, and so starts by itself when its condition is met.</summary>
    public bool IsUnlockable => isRepairable && RepairingData is { StartPrice.Length: 0, FinalizePrice.Length: 0 };

    public UnlockCondition RepairedRequired => RepairingData?.repairedRequired;

    /// <summary>The level that its condition asks for; -1 when it asks for none.</summary>
    public int UnlockLevel => LevelOf(RepairedRequired);

    /// <summary>The pack that applies now, or null when there are none.</summary>
    public BuildPrice RepairingData
    {
        get
        {
            if (repairingDataPacks.Length < 2 || !IsBroken)
                return repairingDataPacks.First();
            var count = GetRepairedCount(Data.ID);
            if (repairingData == null || !repairingData.IsUnderLimit(count))
                repairingData = GetRepairedDataPack(count);
            return repairingData;
        }
    }

    public static int GetRepairedCount(int entityId) => GetRepairedComponents(entityId)?.Count ?? 0;
    public static HashSet<ComponentRepairableData> GetRepairedComponents(int entityId) => repairedComponentsDictionary.GetValueOrDefault(entityId);

    /// <summary>
    /// With the limits 2 and 5, a count of 1 gives the first pack and 2 the second; 5 is past both
    /// and gives the first again, which RepairStart then turns down because of its limit.
    /// </summary>
    public BuildPrice GetRepairedDataPack(int count) => Array.Find(repairingDataPacks, pack => pack.IsUnderLimit(count)) ?? repairingDataPacks.First();

    public void MarkAsRepaired() => repairedComponentsDictionary.GetOrNew(Data.ID).Add(this);

    public void ChangeVisibility(bool isVisible)
    {
        Entity.GetData<ComponentMapObjectData>().IsClickableSet(this, isVisible, HiddenPriority);
        if (Entity.ViewObject != null)
            Entity.ViewGameObject.SetActive(isVisible);
    }

    public void CheckUnlock()
    {
        // ComponentRepairable.CheckState leaves the visibility of a free repair alone while its
        // condition is unmet, so such an entity has to be hidden here.
        if (hiddenBeforeUnlocked && IsBroken)
            ChangeVisibility(ComponentRepairable.PackUnlocked(this, false));
        ComponentRepairable.CheckState(Entity);
    }

    public override void OnInit()
    {
        // The field is set and not the property, so an entity that starts whole is not counted as
        // repaired. With isRepairable off it is also left out of saving and loading.
        if (onlyDefaultEntities && !Entity.IsDefault)
            (isRepairable, isRepaired) = (false, true);
    }

    public override void OnDestroy()
    {
        if (!isRepairable)
            return;
        Watch(null);
        Delay.RemoveQueue(this);
    }

    public override JsonObject Serialize() => isRepairable ? new() { ["isr"] = isRepaired ? "1" : "0", ["rtm"] = repairingFinishTime } : null;

    public override void Deserialize(JsonObject _data)
    {
        if (!isRepairable)
            return;
        // The setters count the entity again, which is how the counts are rebuilt after a load has
        // cleared them.
        IsRepaired = _data.Get("isr", 0) == 1;
        RepairingFinishTime = _data.Get<Moment>("rtm");
        // MakeRepaired does not run for a repair that was completed before the save, so its event
        // is raised here.
        if (isRepaired)
            ComponentRepairable.CallRepairEvent(Entity);
    }

    public override void OnViewEnable(EntityView view)
    {
        base.OnViewEnable(view);
        if (!isRepairable || isRepaired)
            return;
        if (RepairingData == null)
        {
            EngineLog.Error($"Failed to initialize RepairingData for {Entity}. RepairingData is null", this);
            return;
        }
        Watch(RepairedRequired);
        CheckUnlock();
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        // A condition met while the view is off is noticed by the check in OnViewEnable.
        Watch(null);
    }

    internal bool IsConditionMet(bool showLockMessage)
    {
        // The count may have moved on to another pack, whose condition must be initialized before
        // it is asked.
        Watch(RepairedRequired);
        if (watched == null || watched.IsUnlocked(showLockMessage))
            return true;
        // The condition does not know for what its level is needed.
        if (showLockMessage && Player.Current.level < UnlockLevel)
            SoaringText.Show(UnlockLevel, 2.5f, Entity.EntityData.ObjectName.Localize());
        return false;
    }

    /// <summary>
    /// The static set outlives a loaded game; entities of the previous one would otherwise raise
    /// the counts.
    /// </summary>
    [AtStart(StartPhase.BeforeFirstScene)]
    static void WatchLoads() => Player.OnBeforeLoad += static (_, _) => repairedComponentsDictionary.Clear();

    /// <summary>
    /// Takes the highest level found at any depth: a list with level 5 and an inner list with level
    /// 8 gives 8.
    /// </summary>
    static int LevelOf(IUnlockCondition condition)
    {
        var level = condition is UnlockConditionLevel byLevel ? byLevel.RequiredLevel : -1;
        if (condition is UnlockConditionList list)
            foreach (var member in list.Conditions)
                level = Math.Max(level, LevelOf(member));
        return level;
    }

    void Watch(UnlockCondition condition)
    {
        // Asking for the same condition again must not add the handler twice.
        if (condition == watched)
            return;
        if (watched != null)
        {
            watched.OnUnlocked -= CheckUnlock;
            watched.Unsubscribe();
        }
        watched = condition;
        if (condition == null)
            return;
        condition.Init(Player.Active);
        condition.OnUnlocked += CheckUnlock;
    }

    public class BuildPrice
    {
        [Description("it applies while fewer entities of the type are repaired; negative for no limit")]
        public int maxCount = 10;

        [Stored, Description("the repair is possible once this is met")]
        UnlockCondition repairedRequiredRef;

        public StringLocale dialogTitleTag = "repair";

        [Description("a character in the dialog says mobTag")]
        public bool useDialogMob;

        [Description("the key of what the character in the dialog says")] public StringLocale mobTag = "repair_text";

        [Id(typeof(EntityDatabase))]
        [Description("the character in the dialog")] public int mobID;

        [Description("the mood of the character")]
        public string startAnimation = "hi";

        [Description("paid when the repair begins")] public Item[] StartPrice = [];

        [Description("paid when the time has passed")]
        public Item[] FinalizePrice = [];

        [Description("the seconds that the work takes")]
        public int time;

        [Description("the repair itself does not give them")]
        public Item[] Rewards = [];

        public UnlockCondition repairedRequired => repairedRequiredRef;

        /// <summary>
        /// The default of 10 covers the counts 0 to 9; a maxCount of 0 covers none.
        /// </summary>
        public bool IsUnderLimit(int count) => maxCount < 0 || count < maxCount;
    }
}
