/*
 * Keeps the repair progress of one entity as a finish time, a repaired flag and the index of the
 * pack in use, and derives the state from the first two whenever it is asked. Init and
 * DeserializeLegacy both go through ApplyState to bring the entity in line, and
 * CCRepairableController moves the values on from there. Level and quest events ask the controller
 * to check again, until DeInit removes the handlers.
 */
namespace Vantor.Game;

/// <summary>
/// Makes an entity a ruin, like <see cref="ComponentRepairableData"/> but as a custom component. The entity's state is BROKEN until it is
/// repaired. <see cref="CCRepairableController"/> runs the repair.
/// </summary>
public class CCRepairable : CustomComponent, ILegacyCusomComponent
{
    /// <summary>
    /// CCRepairableView casts these values to the mode number of its switcher, so their numbers
    /// must keep matching its modes.
    /// </summary>
    public enum State : byte
    {
        Broken = 0,
        InProgress = 1,
        Ready = 2,
        Complete = 3,
    }

    public BuildPrice[] repairingDataPacks = [];

    /// <summary>
    /// The index is what gets saved, so a changed order of the packs changes which one a saved
    /// repair refers to; -1 means none was chosen.
    /// </summary>
    int usedRepairingDataPack = -1;
    Moment repairingFinishTime;

    /// <summary>The second of the clock at which the work ends; 0 before it has started.</summary>
    public long RepairingFinishTime { get => repairingFinishTime; internal set => repairingFinishTime = value; }

    public bool isRepaired { get; internal set; }

    /// <summary>The pack that applies now. Null when more entities of the type are repaired than the packs allow.</summary>
    public BuildPrice RepairingData
    {
        get
        {
            if (repairingDataPacks.Length < 2)
                return repairingDataPacks.First();
            // Work that has begun keeps the pack it was started with, whatever the count is by
            // now; if the index finds none, the first pack stands in.
            if (GetState() != State.Broken)
                return repairingDataPacks.Get(usedRepairingDataPack) ?? repairingDataPacks[0];
            var count = CCRepairableController.GetRepairedCount(Data.ID);
            foreach (var pack in repairingDataPacks)
            {
                if (pack.MaxCount >= count)
                    return pack;
                count -= pack.MaxCount;
            }
            return null;
        }
    }

    /// <summary>The repair is free, and so starts by itself when its condition is met.</summary>
    public bool IsUnlockable => RepairingData is { StartPrice.Length: 0, FinalizePrice.Length: 0 };

    /// <summary>
    /// The flag outranks the time. With a finish time of 100 the state is InProgress at second 100
    /// and Ready at 101, which is why the controller queues its check for one second after the
    /// finish.
    /// </summary>
    public State GetState() =>
        isRepaired ? State.Complete : RepairingFinishTime <= 0 ? State.Broken : RepairingFinishTime < Clocks.time ? State.Ready : State.InProgress;

    public void UseThisPack(BuildPrice pack) => usedRepairingDataPack = Array.IndexOf(repairingDataPacks, pack);

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        // ApplyState can read the conditions of a pack, so they must be initialized before it
        // runs.
        foreach (var pack in repairingDataPacks)
            pack.Subscribe();
        ApplyState();
        Player.OnLevelUp += OnLevelUp;
        QuestActionsOrder.OnQuestBegin += OnQuestChange;
        QuestActionsOrder.OnQuestComplete += OnQuestChange;
    }

    public override void DeInit()
    {
        base.DeInit();
        CCRepairableController.UnMarkAsRepaired(Owner);
        // The controller queues its check under this component; left there, it would still run
        // after the shutdown.
        Delay.RemoveQueue(this);
        foreach (var pack in repairingDataPacks)
            pack.Unsubscribe();
        // These events are static and would keep the component alive and reacting.
        Player.OnLevelUp -= OnLevelUp;
        QuestActionsOrder.OnQuestBegin -= OnQuestChange;
        QuestActionsOrder.OnQuestComplete -= OnQuestChange;
    }

    public override JsonObject Serialize() => new() { ["rt"] = RepairingFinishTime, ["ir"] = isRepaired ? 1 : 0, ["rp"] = usedRepairingDataPack };

    /// <summary>The saved values go into the component that the entity got from its type, because only that one has the packs.</summary>
    public void DeserializeLegacy(string json)
    {
        var saved = JsonObject.FromJson(json);
        repairingFinishTime = saved.Get<Moment>("rt");
        isRepaired = saved.Get("ir", 0) == 1;
        usedRepairingDataPack = saved.Get("rp", -1);
        ApplyState();
    }

    protected virtual void OnQuestChange(QuestActionsOrder quest) => CCRepairableController.CheckState(Owner);
    protected virtual void OnLevelUp(Player player) => CCRepairableController.CheckState(Owner);

    void ApplyState()
    {
        // The check comes first because it can complete a free repair without build time on the
        // spot, and the lines below must see that.
        CCRepairableController.CheckState(Owner);
        // A ruin stays BROKEN while the work runs or waits for the tap. A repaired entity is set
        // to IDLE just from BROKEN or NONE, so another state it is in survives.
        if (!isRepaired)
            Owner.StateChange(EntityState.BROKEN);
        else if (Owner.CurrentEntityState is EntityState.BROKEN or EntityState.NONE)
            Owner.StateChange(EntityState.IDLE);
        if (GetState() != State.Broken)
            CCRepairableController.MarkAsRepaired(Owner);
    }

    public class BuildPrice
    {
        [Stored, Description("how many repaired entities of the type it covers before the next pack applies")]
        int maxCount = 1;

        [Stored, Description("the repair is possible once this is met")]
        UnlockCondition conditions;

        [Stored, Description("the seconds that the work takes")]
        int buildTime;

        [Stored] Item[] startPrice = [];

        [Stored, Description("paid when the time has passed")]
        Item[] finalizePrice = [];

        [Stored, Description("the repair itself does not give them")]
        Item[] rewards = [];

        [Stored] string paymentTag = "repair";

        [Id(typeof(EntityDatabase)), Description("the character who speaks in the dialogs of the repair; left out, nobody does")]
        public int speaker = -1;

        [Description("what the speaker says")]
        public StringLocale speech = "repair_text";

        bool conditionsInitialized;

        public int MaxCount => maxCount;
        public int BuildTime => buildTime;
        public Item[] StartPrice => startPrice;
        public Item[] FinalizePrice => finalizePrice;
        public Item[] Rewards => rewards;
        public string PaymentTag => paymentTag;

        public UnlockCondition Conditions
        {
            get
            {
                if (!conditionsInitialized)
                    EngineLog.Error($"Conditions are not initialized! {this}. Make sure CCRepairable is initialized first!");
                return conditions;
            }
        }

        public void Subscribe()
        {
            if (!conditionsInitialized)
                conditions?.Init(nameof(CCRepairable));
            // The flag is set even when there is no condition, so the getter reports no error and
            // a second call does nothing.
            conditionsInitialized = true;
        }

        public void Unsubscribe()
        {
            if (conditionsInitialized)
                conditions?.Unsubscribe();
            conditionsInitialized = false;
        }
    }
}
