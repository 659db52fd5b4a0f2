namespace Vantor.Game;

/// <summary>Turns a few goods into another item, by their price, and then rests. It has as many places as its job queue has slots.</summary>
public class EntityItemConverter : EntityBase
{
    [Stored, Id(typeof(ItemDatabase))] int resultantItemID;

    [Stored, ItemTagMask, Description("it takes goods that have one of these tags")]
    int acceptableItemTagMask;

    [Stored, Description("what one unit gives; P is its price, UL the converter's level")]
    Expression itemConversionExpression = new();

    [Stored, Description("the seconds of rest; C is the number of units, UL the converter's level")]
    Expression cooldownExpression = new();

    [Stored, Description("it refuses while the result is a renewable item that is at its maximum")]
    bool checkAcceptableResultantItemCount;

    readonly List<Item> addedItems = [];

    // Saved units for which there is no slot any more. They wait until the inventory has been loaded.
    readonly List<Item> surplus = [];
    Moment cooldownTime = -1;

    public event Action OnAddedItemsUpdate, OnConvert;

    public IReadOnlyList<Item> AddedItems => addedItems;
    public Expression CooldownExpression => cooldownExpression;
    public Expression ItemConversionExpression => itemConversionExpression;
    public int SecondsTillCooldownEnd => Clocks.SecondsTill(cooldownTime);
    public bool IsCooldownInProcess => SecondsTillCooldownEnd > 0;

    public List<string> AcceptableItemTags
    {
        get
        {
            var tags = ItemDatabase.Instance.Tags;
            return [.. Array.FindAll(tags, tag => (acceptableItemTagMask & (1 << Array.IndexOf(tags, tag))) != 0)];
        }
    }

    public int GetQueueSlots() => GetData<ComponentJobQueueData>() is { } jobs ? jobs.queueSlots : 0;

    /// <summary>1 without upgrades.</summary>
    public int GetUpgradeLevel() => GetData<ComponentUpgradesData>() is { } upgrades ? upgrades.HighestUpgradeIndex + 2 : 1;

    public bool HaveAcceptableTag(IItem item) => item?.Data is { } data && AcceptableItemTags.Exists(data.GotTag);

    public bool CanAdd(Item item) =>
        !IsCooldownInProcess && HaveAcceptableTag(item) && Player.Items().CanRemoveItem(item) && addedItems.Count < GetQueueSlots();

    /// <summary>Takes one unit from the player, whatever the item's count.</summary>
    public void Add(Item item)
    {
        var unit = new Item(item.id);
        if (!CanAdd(unit) || !Player.Items().RemoveItem(unit, ViewGameObject))
            return;
        addedItems.Add(unit);
        OnAddedItemsUpdate?.Invoke();
    }

    /// <summary>Gives one unit back, also into a full storage.</summary>
    public void Remove(Item item)
    {
        var index = addedItems.FindIndex(unit => unit.id == item.id);
        if (index < 0)
            return;
        var unit = addedItems[index];
        addedItems.RemoveAt(index);
        Player.Items().GiveBack(unit);
        OnAddedItemsUpdate?.Invoke();
    }

    /// <summary>Gives nothing back.</summary>
    public void Clear()
    {
        addedItems.Clear();
        OnAddedItemsUpdate?.Invoke();
    }

    public int GetResultantItemCount(Item item) =>
        itemConversionExpression.EvaluateToInt(new("P", GamePricing.GetFinalPrice(item.Data)), new("UL", GetUpgradeLevel())) * (int)item.Count;

    public Item GetResultantItem(Item item) => new(resultantItemID, GetResultantItemCount(item));

    public Item GetSummedResultantItem()
    {
        var sum = new Item(resultantItemID, 0);
        foreach (var unit in addedItems)
            sum.Count += GetResultantItemCount(unit);
        return sum;
    }

    public bool PlayerHaveAcceptableResultantItemCount() =>
        !checkAcceptableResultantItemCount || RenewableItemBase.GetItemInfo(resultantItemID) is not { IsMaxCount: true };

    public bool CanConvert() => !IsCooldownInProcess && PlayerHaveAcceptableResultantItemCount() && addedItems.Count > 0;

    /// <summary>Keeps the units when the result does not fit into its storage.</summary>
    public void Convert()
    {
        if (!CanConvert() || !Player.Items().AddItem(GetSummedResultantItem(), ViewGameObject))
            return;
        StartCooldown();
        Clear();
        OnConvert?.Invoke();
    }

    public void StartCooldown() => cooldownTime = Clocks.time + GetCooldown(addedItems.Count);

    public void RemoveCooldown() => cooldownTime = -1;

    public override void Start()
    {
        base.Start();
        Player.Items().AddItems(surplus, ViewGameObject, ProcessMethod.NoCheck);
        surplus.Clear();
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["c"] = cooldownTime.ToString();
        data["add"] = _ISerializeableHelpers.Serialize<Item>([.. addedItems, .. surplus]);
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        cooldownTime = _data.Get<Moment>("c");
        addedItems.Clear();
        surplus.Clear();
        foreach (var element in _data.Get<JsonArray>("add") ?? [])
            if (element is JsonObject saved)
                (addedItems.Count < GetQueueSlots() ? addedItems : surplus).Add(new Item(saved));
    }

    int GetCooldown(int unitCount) => cooldownExpression.EvaluateToInt(new("C", unitCount), new("UL", GetUpgradeLevel()));
}
