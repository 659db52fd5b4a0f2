/*
 * Runs an obstacle that is worked off level by level, where the lives left pick the level that
 * supplies price, drops and discount category. Init subscribes to discount changes, and
 * UpdateDiscount writes the result into the current level, from which Price, Discount and
 * IsDiscount read it. Deposit raises DepositedCount, which lowers Price until CollectLivesChange
 * resets it for the next level. Destroy raises OnRemoved and can create a successor at the same
 * position with the same id.
 */
namespace Vantor.Game;

/// <summary>A large obstacle with a price and drops of its own for each life. Drops that do not fit are put into a pile.</summary>
public class EntityDiggerGarbage : EntityCollectable, IDepositable, IDiscountable
{
    [Stored, Description("until it is met, the player cannot work on it")]
    UnlockCondition unlockCondition;

    [Stored, Description("what takes its place and its id")]
    EntityData.Reference spawnAfterDestroy;

    [Stored, Description("one for each stroke, in their order")]
    GarbageLevel[] levels = [];

    /// <summary>Raised when one is destroyed, unless the whole store is being cleared.</summary>
    public static event Action<EntityDiggerGarbage> OnRemoved;

    public UnlockCondition UnlockCondition => unlockCondition;
    public EntityData SpawnAfterDestroy => spawnAfterDestroy.Equals(default) ? null : spawnAfterDestroy.Entry;
    /// <summary>
    /// Rises as lives fall: with 3 levels, 3 lives give 0 and 1 life gives 2. With no lives left it
    /// is 3, past the end, so HasLevelLeft turns false while CurrentGarbageLevel clamps to the last
    /// level.
    /// </summary>
    public int CurrentLevel => levels.Length - Lives;

    /// <summary>After the last stroke this is still the last level. Null without levels.</summary>
    public GarbageLevel CurrentGarbageLevel => levels.Length == 0 ? null : levels[Math.Clamp(CurrentLevel, 0, levels.Length - 1)];

    public DiggerCategory Category => CurrentGarbageLevel?.Category ?? DiggerCategory.None;
    public double DepositedCount { get; private set; }
    public float Discount => CurrentGarbageLevel?.Discount ?? 0;
    public bool IsDiscount => CurrentGarbageLevel?.IsDiscount ?? false;

    /// <summary>
    /// DepositedCount is measured against the full price, so it is subtracted before the discount
    /// applies: a price of 10 with 4 deposited and a discount of 0.2 gives 6 * 0.8 = 4.8, rounded
    /// to 5.
    /// </summary>
    public override Item Price => CurrentGarbageLevel is { } level
        ? new Item(level.Price.id, Math.Round((level.Price.Count - DepositedCount) * (1 - level.Discount))) : null;

    public override int ItemRequiredID => Price?.id ?? -1;
    public override double ItemCount => Price?.Count ?? 0;
    /// <summary>
    /// One life for each level; the number of levels must fit into a byte, so 255 is the limit.
    /// </summary>
    public override byte LivesMax => (byte)levels.Length;
    public override bool UseItem => ItemRequired != null && ItemCount > 0;
    public override bool IsCollectable => unlockCondition == null || unlockCondition.IsUnlocked(false);

    /// <summary>One tool is enough, because the price can be paid in parts.</summary>
    public override bool CanCollect => HasLevelLeft && CurrentAnimation == null && (IsFree || Player.Items().ItemCount(ItemRequiredID) > 0);

    /// <summary>The random part is drawn anew on every read.</summary>
    public override Item[] Drop
    {
        get
        {
            if (CurrentGarbageLevel is not { } level)
                return [];
            // The lines below read only DropItemsWithDisplayType, so entries still in the old
            // array must be moved first.
            MoveOldDrops();
            var extra = level.RandomDrop.Get()?.Items.ConvertAll(item => new ItemWithDisplayType(item, level.RandomDrop.DisplayType));
            return [.. level.DropItemsWithDisplayType, .. extra ?? []];
        }
    }

    bool HasLevelLeft => CurrentLevel >= 0 && CurrentLevel < levels.Length;

    public override void Init()
    {
        base.Init();
        unlockCondition?.Init((object)Player.Active);
        map.OnSelectFirst += _ => unlockCondition != null && !unlockCondition.IsUnlocked(true);
        // Removing the handler first keeps a single subscription if Init runs again. The event is
        // static, so Deinit has to remove it or it would keep this object alive.
        DiggerDiscountCalculator.OnCategoryDiscountChanged -= UpdateDiscount;
        DiggerDiscountCalculator.OnCategoryDiscountChanged += UpdateDiscount;
        UpdateDiscount(Category);
    }

    public override void Deinit()
    {
        base.Deinit();
        DiggerDiscountCalculator.OnCategoryDiscountChanged -= UpdateDiscount;
    }

    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        if (IsDestroyed)
            return;
        if (!isClearing)
            OnRemoved?.Invoke(this);
        unlockCondition?.Unsubscribe();
        // Read before base.Destroy, because the successor is created at this point afterwards.
        var position = ViewObjectPosition;
        // What takes its place needs the cells in this frame.
        if (map.mapObject != null)
            map.mapObject.RemoveFromMap();
        base.Destroy(isClearing, removeViewObject);
        if (!isClearing && SpawnAfterDestroy != null)
            Create(SpawnAfterDestroy, position, ID, Controller).ViewObjectCreate();
    }

    public override JsonObject Serialize()
    {
        var record = base.Serialize();
        record["ird"] = DepositedCount;
        return record;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        DepositedCount = _data.Get("ird", 0d);
    }

    public override bool ContainDrops(int itemId)
    {
        if (CurrentGarbageLevel is not { } level)
            return false;
        MoveOldDrops();
        return level.DropItemsWithDisplayType.Exists(item => item.id == itemId) || level.RandomDrop.Contains(itemId);
    }

    /// <summary>Any tool costs what is left of the price.</summary>
    public override void RemoveItem(int itemId, double count, SceneObject source) => base.RemoveItem(itemId, ItemCount, source);

    /// <summary>
    /// Ignores the given count and checks the same ItemCount that RemoveItem takes, so the check
    /// and the payment agree.
    /// </summary>
    public override bool CanRemoveItem(int itemId, double count) => base.CanRemoveItem(itemId, ItemCount);

    /// <summary>
    /// Reads Drop once, since another read would draw a different random part. Truncate is used for
    /// each item, and the result is true whatever fitted.
    /// </summary>
    public override bool TryCollect(bool forced)
    {
        foreach (var item in Drop)
            PlayerItems.Current.AddItem(item, ViewGameObject, ProcessMethod.Truncate, (item as ItemWithDisplayType)?.DisplayType ?? DisplayType.Hidden);
        return true;
    }

    public override void CollectLivesChange()
    {
        InstallDefaultAnimation();
        base.CollectLivesChange();
        // Deposits belong to one level and must not lower the price of the next. The discount is
        // then fetched again, because Category comes from the level that is current after the base
        // call.
        DepositedCount = 0;
        UpdateDiscount(Category);
    }

    /// <summary>
    /// Adds what PayPart returns, not the value itself, because the tools paid at a discount and
    /// the full price are different measures.
    /// </summary>
    public void Deposit(double value) => DepositedCount += DiggerDiscountCalculator.PayPart(this, value, Discount);

    /// <summary>
    /// Serves both the event and direct calls, and ignores categories other than the current
    /// level's. HasLevelLeft also rules out a null level here.
    /// </summary>
    public void UpdateDiscount(DiggerCategory category)
    {
        if (HasLevelLeft && CurrentGarbageLevel is var level && level.Category == category)
            (level.Discount, level.IsDiscount) = DiggerDiscountCalculator.GetDiscount(category);
    }

    void MoveOldDrops()
    {
        // Looks at the current level only, but converts them all. Afterwards Drop is empty, so
        // later calls stop at this test.
        if (CurrentGarbageLevel is { Drop.Length: > 0, DropItemsWithDisplayType.Count: 0 })
            foreach (var level in levels)
                level.MoveOldDrop();
    }

    public class GarbageLevel
    {
        [Description("the tool and its count without a discount")]
        public Item Price = new();

        [Description("drops that are shown in the normal way")]
        public Item[] Drop = [];

        public List<ItemWithDisplayType> DropItemsWithDisplayType = [];
        public RandomWeightedItems RandomDrop = new();

        [Description("which discount it gets")]
        public DiggerCategory Category;

        /// <summary>
        /// Set only while its level is the current one; until then it stays 0.
        /// </summary>
        public float Discount { get; set; }
        public bool IsDiscount { get; set; }

        /// <summary>Merges <see cref="Drop"/> into <see cref="DropItemsWithDisplayType"/>. The counts of the former win.</summary>
        internal void MoveOldDrop()
        {
            // The search uses this snapshot, so entries added in the loop are not found: two
            // unlisted entries of one id, with counts 2 and 3, stay separate.
            var listed = DropItemsWithDisplayType.ToArray();
            foreach (var item in Drop)
                if (Array.Find(listed, other => other.id == item.id) is { } known)
                    known.Count = item.Count;
                else
                    DropItemsWithDisplayType.Add(new ItemWithDisplayType(item));
            Drop = [];
        }
    }
}
