/*
 * Counts paid orders per generator and trades full counters for lootboxes. Init subscribes
 * OnTaskCompleted to the owner's event; that handler raises the matching counter and, with
 * autoOpening, calls TryOpen, which opens through LootboxBuilder and takes the price off the
 * counter only on success. The counters are built from settings on first use and shared by
 * counting, opening and saving. DeInit unsubscribes and sets them to zero.
 */
namespace Vantor.Game;

/// <summary>Opens a lootbox after every so many orders that were paid at its entity.</summary>
public class CCLootboxForTasksCompletion : CustomComponent, ILegacyCusomComponent
{
    /// <summary>
    /// NoTask stands in for a saved entry without an id. It differs from OtherTasks, so that such
    /// an entry is not loaded into the counter for all other generators.
    /// </summary>
    const int OtherTasks = -1, NoTask = -2;

    [Stored] LootboxTask[] settings = [];

    [Stored, Description("a full counter opens its lootbox by itself; otherwise a window calls TryOpen")]
    bool autoOpening = true;

    [Stored] LootboxLevel level = LootboxLevel.Normal;
    [Stored, Description("what happens when the items do not fit into their storage")] ProcessMethod addMethod = ProcessMethod.NoCheck;

    [Stored, Description("the lootbox waits until other windows have closed")]
    bool openInQueue;

    [Stored] string characterTag = "";

    Dictionary<int, LootboxTaskCounter> counters;

    /// <summary>The counters by the id of their generator. The one under -1 counts all other generators.</summary>
    public IReadOnlyDictionary<int, LootboxTaskCounter> Counters
    {
        get
        {
            if (counters != null)
                return counters;
            counters = new(settings.Length);
            // TryAdd keeps the first row when two rows name the same generator; the later one is
            // ignored.
            foreach (var row in settings)
                counters.TryAdd(row.TaskId, new LootboxTaskCounter(row));
            return counters;
        }
    }

    /// <summary>The counter of the first row, or null.</summary>
    public LootboxTaskCounter FirstCounter => settings.Length > 0 ? Counters[settings[0].TaskId] : null;

    public static void IncrementCounter(LootboxTaskCounter counter) => counter.TasksCurrent++;

    /// <summary>
    /// Subtracts the price instead of setting zero, so surplus orders are kept: 7 counted at a
    /// price of 5 leaves 2. It relies on the counter being ready, as TryOpen checks; a smaller
    /// count would wrap around, because it is a byte.
    /// </summary>
    public static void DecrementCounter(LootboxTaskCounter counter) => counter.TasksCurrent -= counter.TasksToOpen;

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        // Removes the handler first, so that a second Init with the same owner does not count each
        // order twice.
        Unsubscribe();
        if (owner is ITaskUserEx user)
            user.OnTakeReward += OnTaskCompleted;
        else if (owner is IOnRequestCompleteController controller)
            controller.OnRequestComplete += OnTaskCompleted;
    }

    public override void DeInit()
    {
        // Unsubscribe finds the event through Owner, so it runs before the base class is shut
        // down.
        Unsubscribe();
        foreach (var counter in Counters.Values)
            counter.TasksCurrent = 0;
        base.DeInit();
    }

    /// <summary>Opens one lootbox if that generator's counter is full. A lootbox that fails to open leaves the counter as it is.</summary>
    public void TryOpen(int taskId)
    {
        // FindCounter may fall back to the shared counter, so any generator without a row of its
        // own can open that one's lootbox.
        if (FindCounter(taskId) is not { IsReady: true } counter)
            return;
        var opened = new LootboxBuilder(counter.LootboxId)
            .SetOwnerId(Owner.EntityData.ID)
            .SetCharacterTag(characterTag)
            .SetOpenInQueue(openInQueue)
            .SetAddMethod(addMethod)
            .SetLevel(level)
            .TryOpen();
        if (opened)
            DecrementCounter(counter);
    }

    public override JsonObject Serialize()
    {
        var saved = new JsonArray();
        // DeserializeLegacy reads the same keys: "tid" for the generator, "tc" for the count.
        // Renaming one here would lose saved progress.
        foreach (var counter in Counters.Values)
            saved.Add(new JsonObject { ["tid"] = counter.TaskId, ["tc"] = (int)counter.TasksCurrent });
        return new JsonObject { ["cd"] = saved };
    }

    public void DeserializeLegacy(string json)
    {
        // Saved entries whose generator has no row in settings any more are skipped, and counters
        // without a saved entry keep their value.
        foreach (var element in JsonObject.FromJson(json).Get<JsonArray>("cd") ?? [])
            if (element is JsonObject saved && Counters.TryGetValue(saved.Get("tid", NoTask), out var counter))
                counter.TasksCurrent = (byte)saved.Get("tc", 0);
    }

    /// <summary>The counter in which the orders of that generator count, or null.</summary>
    public LootboxTaskCounter FindCounter(int taskId) => Counters.GetValueOrDefault(taskId) ?? Counters.GetValueOrDefault(OtherTasks);

    void Unsubscribe()
    {
        if (Owner is ITaskUserEx user)
            user.OnTakeReward -= OnTaskCompleted;
        else if (Owner is IOnRequestCompleteController controller)
            controller.OnRequestComplete -= OnTaskCompleted;
    }

    void OnTaskCompleted(object sender, QuestInfo quest)
    {
        if (!ReferenceEquals(sender, Owner) || FindCounter(quest.OwnerID) is not { } counter)
            return;
        // Counts before trying to open, so the order that fills the counter also opens the
        // lootbox. If opening fails, the count stays, and the next order that lands in this
        // counter tries again.
        IncrementCounter(counter);
        if (autoOpening)
            TryOpen(quest.OwnerID);
    }

    public class LootboxTask
    {
        [Stored, Id(typeof(TaskDatabase)), Description("the generator whose orders count; left out, all that have no row of their own")]
        int taskId = OtherTasks;

        [Stored, Lootbox] int lootboxId = -1;
        [Stored] byte tasksToOpen = 5;

        public int TaskId => taskId;
        public int LootboxId => lootboxId;
        public byte TasksToOpen => tasksToOpen;
    }
}
