/*
 * Holds the state of one room: the look of each item, the unlocked looks, the reward reached and
 * the picks that still wait for their delay. No list of finished stages is kept. A stage is
 * finished when the looks in itemState satisfy its group level, so next steps, finished count and
 * rewards all follow from the looks. PickVariantInStage turns a choice into a Pick, which reaches
 * PickVariant at once or by way of waitingPicks, and PickVariant changes the look before it raises
 * the events. Dispose settles the waiting picks and lets go of the unlock condition.
 */
using static Vantor.Game.RoomItemGroup;

namespace Vantor.Game;

/// <inheritdoc cref="IRoom"/>
public partial class Room : IRoom
{
    /// <summary>
    /// Upper limit in seconds for the time between a delayed pick and the hiding of the bubbles.
    /// </summary>
    const float HideBubblesDelay = 0.25f;

    /// <summary>Shows a reward that has been added already, and then calls the action. Without it the items fly to their counters.</summary>
    public static Action<Item[], Action> OnCollectReward;

    readonly RoomData _roomData;
    readonly InteriorController _controller;
    /// <summary>
    /// The look of each item by its name: the default variant while it is worn, an empty text once
    /// it is cleared away, otherwise the chosen look.
    /// </summary>
    readonly Dictionary<string, string> itemState = [];
    readonly List<VariantUnlock> unlocks = [];
    /// <summary>
    /// Paid stages whose delay still runs. Their looks are not in itemState yet, so StepComplete
    /// says no while StepPaid says yes.
    /// </summary>
    readonly List<Pick> waitingPicks = [];
    ICondition unlockCondition;
    /// <summary>
    /// Both are stage counts, not indexes. The second is derived from the first and is -1 when no
    /// reward is left.
    /// </summary>
    int lastRewardingStep, nextRewardingStep = -1;
    bool wasOpen, haveProgress, roomUnlock;

    public Room(InteriorController controller, RoomData roomData)
    {
        (_controller, _roomData) = (controller, roomData);
        if (!roomData.defaultUnlock && roomData.unlockCondition != null)
        {
            // The field is set only when the room watches its condition, and Dispose relies on
            // that to know whether there is something to detach.
            unlockCondition = roomData.unlockCondition;
            unlockCondition.Init();
            unlockCondition.OnChanged += OnUpdatedUnlockCondition;
        }
        ToDefaultState();
    }

    /// <summary>Restores a saved room, which does not watch its unlock condition.</summary>
    public Room(InteriorController controller, RoomData roomData, JsonObject data)
    {
        (_controller, _roomData) = (controller, roomData);
        // Deserialize returns at once when the data is null, so the defaults must be in place
        // before it.
        ToDefaultState();
        Deserialize(data);
    }

    public event Action<string, string, LockType> OnVariantUnlocked;
    public event Action<string, string> OnVariantPicked;
    public event Action<Item[], int> OnRoomCollectReward;
    public event Action<RoomStage, string> OnSelectVariant;
    public event Action OnRoomFirstOpen;

    public IReadOnlyDictionary<string, string> ItemState => itemState;
    public RoomData Data => _roomData;
    public IReadOnlyList<VariantUnlock> Unlocks => unlocks;
    /// <summary>
    /// Setting it raises no event. Only a change of the unlock condition announces the room as
    /// unlocked.
    /// </summary>
    public bool IsUnlock { get => roomUnlock; set => roomUnlock = value; }
    public bool WasOpen => wasOpen;
    public int LastRewardingStep => lastRewardingStep;
    public (RoomStage Stage, string Variant) CurrentSelectedVariant { get; private set; }

    public void Dispose()
    {
        // These looks are paid for, so they are written before the list is cleared. No event is
        // raised, and ApplyDelayed later finds its pick gone.
        foreach (var pick in waitingPicks)
            WriteLooks(pick, itemState);
        waitingPicks.Clear();
        if (unlockCondition == null)
            return;
        unlockCondition.OnChanged -= OnUpdatedUnlockCondition;
        unlockCondition.DeInit();
        unlockCondition = null;
    }

    public void FirstOpen()
    {
        if (wasOpen)
            return;
        // Set before the events, so a handler that calls this method again causes no second round.
        wasOpen = true;
        OnRoomFirstOpen.Execute();
        InteriorController.OnRoomFirstOpen.Execute(this);
    }

    public void SelectVariant(RoomStage stage, string variant)
    {
        CurrentSelectedVariant = (stage, variant);
        OnSelectVariant.Execute(stage, variant);
    }

    public string GetItemState(string itemName) => itemState.GetValueOrDefault(itemName, "");

    public bool HaveProgress() => haveProgress;

    /// <summary>
    /// A stage whose group level does not exist counts as complete, because StepIncomplete needs a
    /// level to find something missing.
    /// </summary>
    public bool StepComplete(RoomStage stage) => !StepIncomplete(stage.name, stage.level);

    public bool StepPaid(RoomStage stage) => StepComplete(stage) || waitingPicks.Exists(pick => pick.Stage == stage);

    /// <summary>
    /// Counts finished stages wherever they stand in the list, not just an unbroken run from its
    /// start.
    /// </summary>
    public int GetFinishedCount() => Data.stages.FindAll(StepComplete).Count;

    public List<RoomStage> GetNextSteps()
    {
        var steps = new List<RoomStage>();
        if (!roomUnlock)
            return steps;
        foreach (var stage in Data.stages)
        {
            // The order of the tests matters: a stage without a level is complete and skipped
            // here, while ArePrerequisitesComplete would fail on the missing level.
            if (StepComplete(stage) || !ArePrerequisitesComplete(stage))
                continue;
            steps.Add(stage);
            if (steps.Count >= Data.stepChoice)
                break;
        }
        return steps;
    }

    public List<RoomStage> GetRepeatable()
    {
        var steps = new List<RoomStage>();
        if (!roomUnlock)
            return steps;
        // Runs backwards so that the last finished stage of a group is found first. Only an added
        // stage hides the earlier ones: if level 2 offers no other look, level 1 can still be
        // listed.
        for (var i = Data.stages.Count - 1; i >= 0; i--)
        {
            var stage = Data.stages[i];
            if (steps.Exists(found => found.name == stage.name) || !StepComplete(stage))
                continue;
            if (Data.GetLevel(stage.name, stage.level) is not { } level)
                EngineLog.Error($"Group {stage.name} has less than {stage.level} levels!");
            else if (level.itemStates.Exists(OffersAnotherLook))
                steps.Add(stage);
        }
        return steps;
    }

    public void PickVariantInStage(RoomStage stage, string variant)
    {
        var pick = new Pick(stage);
        foreach (var upgrade in Data.GetLevel(stage.name, stage.level)?.itemStates ?? [])
            pick.Looks[upgrade.item] = upgrade.GetVariant(Data, variant);
        if (stage.delayOnComplete > 0)
        {
            waitingPicks.Add(pick);
            // The bubbles must be hidden before ApplyDelayed shows them again. A delay of 1 second
            // hides them after 0.25, and one of 0.2 after 0.05.
            Delay.CallIn(HideBackgroundBubbles, stage.delayOnComplete < HideBubblesDelay ? stage.delayOnComplete / 4 : HideBubblesDelay);
            Delay.CallIn(() => ApplyDelayed(pick), stage.delayOnComplete);
        }
        else
            Apply(pick);
        InteriorViewController.CallOnStageComplete(this, stage);
    }

    /// <summary>
    /// Null means that the look is free to pick. The search uses a new record, so VariantUnlock has
    /// to compare by value.
    /// </summary>
    public LockedStepVariant CheckItemVariantUnlock(RoomItemGroup group, string variant) =>
        unlocks.Contains(new VariantUnlock(group.name, variant)) ? null : group.ItemVariantUnlock(variant);

    public void UnlockVariant(RoomItemGroup group, string variant, LockType type)
    {
        if (CheckItemVariantUnlock(group, variant) == null)
            return;
        foreach (var item in group.itemList.FindAll(group.ControlsItemVariants))
        {
            var record = new VariantUnlock(item, variant);
            // Recorded before the events, so that a handler that saves or checks the lock already
            // sees it.
            unlocks.AddOnce(record);
            OnVariantUnlocked.Execute(item, variant, type);
            InteriorController.OnVariantUnlocked.Execute(this, item, variant, type);
        }
        haveProgress = true;
    }

    /// <summary>Returns the stage count of the first reward after that one, or -1.</summary>
    public int GetNextRewardingStep(int lastRewardingStep)
    {
        // Takes the smallest count above the given one, so the rewards need no order. With rewards
        // at 6, 3 and 10, the value 3 leads to 6 and 10 leads to -1.
        var next = -1;
        foreach (var reward in Data.rewards)
            if (reward.stepCount > lastRewardingStep && (next < 0 || reward.stepCount < next))
                next = reward.stepCount;
        return next;
    }

    /// <summary>
    /// With rewards at 3 and 6 and the first one paid, the next step is 6: 3 counts as collected
    /// and 6 does not.
    /// </summary>
    public bool RewardCollected(int finished) => finished == 0 || nextRewardingStep == -1 || finished < nextRewardingStep;

    /// <summary>
    /// Tells only that a reward is left. GiveReward also checks that enough stages are finished.
    /// </summary>
    public bool RewardAvailable() => nextRewardingStep > 0;

    /// <summary>Returns the number of the next reward, counted from 1, or 0 when none is left.</summary>
    public int GetCurrentReward() => Array.FindAll(Data.rewards, reward => reward.stepCount <= nextRewardingStep).Length;

    /// <summary>
    /// Pays at most one reward per call. The result tells whether a presenter took over, so false
    /// can also mean that the items were added without one.
    /// </summary>
    public bool GiveReward(SceneObject source, Action onCollected)
    {
        var step = nextRewardingStep;
        if (!RewardAvailable() || GetFinishedCount() < step)
            return false;
        // Read before the step moves on, since GetCurrentReward depends on it. With rewards at 3,
        // 6 and 10 and the next at 6 the number is 2, and afterwards it would be 3.
        var (items, number, presenter) = (Data.GetReward(step), GetCurrentReward(), OnCollectReward);
        // The reward counts as paid before any handler runs, because a handler may save the game or ask for the reward again.
        SetLastRewardingStep(step);
        PlayerItems.Get(_controller.Player).AddItems(items, source, ProcessMethod.NoCheck, presenter != null ? DisplayType.Hidden : DisplayType.Normal);
        presenter.Execute(items, onCollected);
        OnRoomCollectReward.Execute(items, number);
        InteriorController.OnRoomCollectReward.Execute(this, items, onCollected, number);
        return presenter != null;
    }

    void SetLastRewardingStep(int step) => (lastRewardingStep, nextRewardingStep) = (step, GetNextRewardingStep(step));

    bool StepIncomplete(string group, int level) => Data.GetLevel(group, level) is { } entry && entry.itemStates.Exists(IsIncomplete);

    /// <summary>
    /// A worn look is unfinished unless the level asks for Broken, an empty one is unfinished for
    /// Repaired and Upgraded, and a forced look must match exactly. An item without an entry never
    /// holds a stage back.
    /// </summary>
    bool IsIncomplete(ItemUpgrade upgrade) => itemState.TryGetValue(upgrade.item, out var look)
        && ((look == Data.defaultVariant && upgrade.change != RoomItemGroup.ItemState.Broken)
            || (string.IsNullOrEmpty(look) && upgrade.change is RoomItemGroup.ItemState.Repaired or RoomItemGroup.ItemState.Upgraded)
            || (upgrade.change == RoomItemGroup.ItemState.ForcedVariant && look != upgrade.forcedVariant));

    bool ArePrerequisitesComplete(RoomStage stage)
    {
        // Levels count from 1, so a stage of level 3 needs levels 1 and 2 of its own group first.
        for (var level = 1; level < stage.level; level++)
            if (StepIncomplete(stage.name, level))
                return false;
        return !Data.GetLevel(stage.name, stage.level).prerequisites.Exists(other => StepIncomplete(other.name, other.level));
    }

    /// <summary>
    /// The worn look is no alternative: an item with only that and "oak" offers nothing more once
    /// "oak" is chosen.
    /// </summary>
    bool OffersAnotherLook(ItemUpgrade upgrade) => upgrade.change == RoomItemGroup.ItemState.Upgraded
        && GetItemState(upgrade.item) is { Length: > 0 } look
        && Array.Exists(Data.GetVariants(upgrade.item), other => other.name != look && other.name != Data.defaultVariant);

    /// <summary>An item never goes back to its worn look, and only a worn item is cleared away.</summary>
    bool CanChange(string current, string variant) =>
        variant != Data.defaultVariant && (!string.IsNullOrEmpty(variant) || current == Data.defaultVariant);

    void Apply(Pick pick)
    {
        foreach (var (item, variant) in pick.Looks)
            PickVariant(item, variant);
    }

    void PickVariant(string item, string variant)
    {
        // An unknown item gets no entry. Picking the current look again counts as a change, unless
        // that look is empty or the worn one.
        var changes = itemState.TryGetValue(item, out var current) && CanChange(current, variant);
        if (changes)
            (itemState[item], haveProgress) = (variant, true);
        // Raised even when the look stays as it was, unlike the controller's event below, which
        // makes the controller recount the requested items.
        OnVariantPicked.Execute(item, variant);
        if (changes)
            InteriorController.OnVariantPicked.Execute(this, item, variant);
    }

    /// <summary>Applies a pick to a table of looks without raising events.</summary>
    void WriteLooks(Pick pick, Dictionary<string, string> looks)
    {
        foreach (var (item, variant) in pick.Looks)
            if (looks.TryGetValue(item, out var current) && CanChange(current, variant))
                looks[item] = variant;
    }

    void ApplyDelayed(Pick pick)
    {
        // The pick is gone when the room was reloaded or disposed in the meantime.
        if (waitingPicks.Remove(pick))
            Apply(pick);
        // Runs even when the pick is gone, because the bubbles were hidden by a separate timer.
        if (RoomBackgroundController.Instance != null)
            RoomBackgroundController.Instance.ShowBubbles();
    }

    static void HideBackgroundBubbles()
    {
        if (RoomBackgroundController.Instance != null)
            RoomBackgroundController.Instance.Bubbles.HideSteps();
    }

    void OnUpdatedUnlockCondition(ICondition sender)
    {
        // An empty condition list does not open the room, even if it reports true.
        if (!sender.IsTrue || roomUnlock || Data.defaultUnlock || sender is ConditionList { Conditions.Length: 0 })
            return;
        roomUnlock = true;
        IRoom.RaiseUnlocked(this);
    }

    /// <summary>The new looks of one stage, by item.</summary>
    sealed class Pick(RoomStage stage)
    {
        public readonly RoomStage Stage = stage;
        public readonly Dictionary<string, string> Looks = [];
    }
}
