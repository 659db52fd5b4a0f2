/*
 * Keeps goods in innerStorage until the pile is taken, and is registered with
 * ExternalStorageManager from Init to Deinit. Add merges goods of the same type, refreshes the
 * tags and sets itemAdded, which ShowFlightIntoPile uses up on the next item update to animate the
 * goods into the pile. TryCollect clears IsOpen while it hands the goods out, so CanAdd refuses
 * more. Serialize and Deserialize carry the goods, and a pile that loads empty destroys itself.
 */
namespace Vantor.Game;

/// <summary>
/// A pile of goods that were cut off because they did not fit. They are not owned until the player takes the pile, which gives all of
/// them or none. A pile never makes room for anything that may be refused.
/// </summary>
public class EntityStorageExcess : EntityCollectable, IExternalStorage
{
    [Flags]
    public enum ForcedAllowed
    {
        None = 0,
        Unstoreable = 1,
        Weightless = 2,
    }

    [Stored, Description("the tool that taking it costs; left out, a tap takes it")]
    Item price = new(-1, 0);

    [Stored, Description("the kinds of items that it accepts besides those that take room")]
    ForcedAllowed allowList;

    [Stored, Description("what it holds at first")]
    List<Item> innerStorage = [];

    [Stored, Description("it keeps the tags of its first item, and accepts only items that have them all")]
    bool useConstantItemTag;

    [Stored] string interactionTag = "";

    [Stored, Description("how it asks what the inventory could take")]
    ProcessMethod addMethod = ProcessMethod.Truncate;

    /// <summary>
    /// The first marks an Add whose item update is still to come; the second freezes ItemTags once
    /// they have been set under useConstantItemTag.
    /// </summary>
    bool itemAdded, areTagsFixed;

    public event Action<IExternalStorage, Item> OnElementAdded, OnElementRemoved;
    public event Action OnTagChanged;

    public ProcessMethod AddMethod => addMethod;
    public List<Item> InnerStorage => innerStorage;
    public string InteractionTag => interactionTag;
    public List<string> ItemTags { get; set; } = [];

    /// <summary>False while and after it is taken: whatever was added then would be lost with it.</summary>
    public bool IsOpen { get; private set; } = true;

    public override Item Price => price;
    public override int ItemRequiredID => price?.id ?? -1;
    public override double ItemCount => price?.Count ?? 0;
    /// <summary>
    /// The array is new, but its elements are the very objects in innerStorage, so changing their
    /// counts changes the pile.
    /// </summary>
    public override Item[] Drop => [.. innerStorage];
    public override byte LivesMax => 1;
    public override bool UseItem => ItemRequired != null && ItemCount > 0;

    public override void Init()
    {
        base.Init();
        ExternalStorageManager.Instance.AddStorage(this);
        UpdateItemTags();
        // The handler hangs on the player's inventory, not on the pile, so Deinit has to take it
        // off again.
        Player.Items().ItemUpdatedEventOverride += ShowFlightIntoPile;
        map.OnSelectFirst += TakeIfFree;
    }

    public override void Deinit()
    {
        base.Deinit();
        // Goods that are still in it would be reported as spent.
        Clear();
        ExternalStorageManager.Instance.RemoveStorage(this);
        if (Player != null && Player.Items() is var inventory && inventory != null)
            inventory.ItemUpdatedEventOverride -= ShowFlightIntoPile;
    }

    public override JsonObject Serialize()
    {
        var record = base.Serialize();
        record["dr"] = _ISerializeableHelpers.Serialize(innerStorage);
        return record;
    }

    public override void Deserialize(JsonObject _data)
    {
        // Removes the goods that the pile holds at first; otherwise the saved ones would be added
        // on top of them.
        Clear();
        foreach (JsonObject saved in _data.Get<JsonArray>("dr") ?? [])
        {
            var item = new Item(saved);
            // The store then keeps the whole record as it is.
            if (item.Data == null)
                throw new FormatException($"A pile holds the unknown item {item.id}.");
            Add(item);
        }
        // Add has set the flag for each loaded item. Left set, it would make the next unrelated
        // gain fly into this pile and hide its normal display.
        itemAdded = false;
        if (innerStorage.Count == 0)
            Destroy();
        else
            base.Deserialize(_data);
    }

    /// <summary>Only a tool lets the goods into a full storage.</summary>
    public override bool TryCollect(bool forced)
    {
        // Refuses a call made while another is running or after one has succeeded, so the goods
        // are handed out once.
        if (!IsOpen)
            return false;
        IsOpen = false;
        var isTaken = base.TryCollect(forced && UseItem);
        IsOpen = !isTaken;
        return isTaken;
    }

    /// <summary>
    /// Only Truncate passes, so the default method gets false. The item's own storage must also be
    /// unable to take the count. With a source, the pile must be within the spawner's distance and,
    /// under useConstantItemTag, the item needs every tag in ItemTags; an empty list accepts any
    /// item.
    /// </summary>
    public bool CanAdd(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject)
    {
        if (method != ProcessMethod.Truncate || !IsOpen || item.Data == null || !Accepts(item.Data.Weight)
            || Player.Items().GetStorage(item.id).CanAdd(item.id, item.Count, method))
            return false;
        if (source == null)
            return true;
        var spawner = StorageExcessSpawner.Instance;
        return spawner != null && Vector3.Distance(ViewObjectPosition, source.Transform.Position) <= spawner.DistanceToAbsorb
            && (!useConstantItemTag || ItemTags.TrueForAll(item.Data.GotTag));
    }

    /// <summary>The player cannot spend from a pile.</summary>
    public bool CanRemove(Item item) => false;

    /// <summary>
    /// Makes none of the checks of CanAdd and returns true in each case; source and method are not
    /// used.
    /// </summary>
    public bool Add(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject)
    {
        if (innerStorage.Find(item.IsSameType) is { } entry)
            entry.Count += item.Count;
        else
            innerStorage.Add(item.Clone());
        UpdateItemTags();
        OnElementAdded?.Invoke(this, item);
        itemAdded = true;
        return true;
    }

    /// <summary>
    /// With 5 held, removing 3 leaves 2 and raises no event. Removing 5 or more drops the entry,
    /// refreshes the tags and raises OnElementRemoved.
    /// </summary>
    public bool Remove(Item item)
    {
        if (innerStorage.Find(item.IsSameType) is not { } entry)
            return false;
        entry.Count -= item.Count;
        if (entry.Count > 0)
            return true;
        innerStorage.Remove(entry);
        UpdateItemTags();
        OnElementRemoved?.Invoke(this, item);
        return true;
    }

    public void Clear() => innerStorage.Clear();

    /// <summary>
    /// Walks a list built at the call, so the pile may change during the loop without breaking it.
    /// </summary>
    public IEnumerator<Item> GetEnumerator() => innerStorage.ConvertAll(static item => item.Clone()).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// An item with a tag that ItemTags lacks replaces the whole list. Goods tagged A, then A and
    /// B, end with A and B; under useConstantItemTag the first assignment stays, so the result is
    /// A. Items without tags change nothing.
    /// </summary>
    public void UpdateItemTags()
    {
        foreach (var item in innerStorage)
        {
            if (areTagsFixed)
                return;
            var tags = item.Data.TagList;
            if (tags.TrueForAll(ItemTags.Contains))
                continue;
            ItemTags = [.. tags];
            areTagsFixed = useConstantItemTag;
            OnTagChanged?.Invoke();
        }
    }

    /// <summary>The part of its goods that the inventory could take now.</summary>
    public List<Item> GetAddableItemToStorage()
    {
        var (inventory, addable) = (Player.Items(), new List<Item>());
        foreach (var item in innerStorage)
        {
            var storage = inventory.GetStorage(item.id);
            var room = storage.Capacity - storage.CurrentWeight;
            // Goods chosen earlier use up the same room: a capacity of 10 with 4 in use leaves 6,
            // and an earlier item of weight 5 leaves 1.
            foreach (var taken in addable)
                if (inventory.GetStorage(taken.id) == storage)
                    room -= ItemData.WeightGet(taken.Data, taken.Count);
            // Normal goods ask for at least 1 and at most the room: 8 pieces with room for 3 ask
            // for 3. A result of 0 or less leaves the item out.
            var count = item.WeightMode switch
            {
                ItemData.WeightMode.SingleSlot => 1,
                ItemData.WeightMode.Normal => Math.Min(Math.Max(item.Count, 1), room),
                _ => 0,
            };
            if (count > 0 && inventory.CanAddItem(item.id, count, addMethod))
                addable.Add(new Item(item.id, count));
        }
        return addable;
    }

    bool Accepts(ItemData.WeightMode mode) => mode switch
    {
        ItemData.WeightMode.Unstorable => allowList.HasFlag(ForcedAllowed.Unstoreable),
        ItemData.WeightMode.Weightless => allowList.HasFlag(ForcedAllowed.Weightless),
        _ => true,
    };

    /// <summary>
    /// Returns false when a tool is needed, without trying to collect. A free pile gives true even
    /// if the goods did not fit, after asking for a storage upgrade.
    /// </summary>
    bool TakeIfFree(bool isCurrentPlayer)
    {
        if (UseItem)
            return false;
        if (Collect(false) == CollectResult.StorageError)
            Player.Items().StorageRequestUpgrade(innerStorage);
        return true;
    }

    void ShowFlightIntoPile(ref int id, ref double count, ref SceneObject source, ref DisplayType display)
    {
        if (itemAdded && display != DisplayType.Hidden)
        {
            if (ViewObject != null)
                DropAnimator.PlayParticleEffect(id, count, source != null ? source.Transform : GameCamera.Transform, ViewObjectTransform, DisplayType.Normal, false);
            display = DisplayType.Hidden;
        }
        // Cleared on every update, shown or hidden, so only the first one after an Add is
        // redirected.
        itemAdded = false;
    }
}
