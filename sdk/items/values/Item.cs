namespace Vantor.SDK;

/// <summary>
/// An amount of one kind of item. Designers write `wheat 5`. Equality compares only the kind, and + and - change the left operand, so
/// clone a value before you add to it and never use one as a dictionary key.
/// </summary>
public class Item : IItem, ISerializable<JsonObject>, IMadeFromText
{
    [Stored("item"), Id(typeof(ItemDatabase))] int _id;
    [Stored] double count;

    public Item() : this(-1) { }

    public Item(int id = 0, double count = 1) => (_id, this.count) = (id, count);

    public Item(Item item) : this(item?.Data, item?.Count ?? 0) { }

    public Item(ItemData data, double count) : this(IdOf(data), count) { }

    public Item(ItemData.Reference reference, double count) : this(reference.ID, count) { }

    public Item(JsonObject jsonData) : this(jsonData.Get("n", 0), jsonData.Get("c", 0d)) { }

    public static ItemData Experience => Database == null ? null : Database.exp;
    public static ItemData Coin => Database == null ? null : Database.basicCurrency;
    public static ItemData Gem => Database == null ? null : Database.bankCurrency;
    public static ItemData Candy => Database == null ? null : Database.secondaryCurrency;

    public static int ExperienceID => IdOf(Experience);
    public static int CoinID => IdOf(Coin);
    public static int GemID => IdOf(Gem);
    public static int CandyID => IdOf(Candy);

    static ItemDatabase Database => ItemDatabase.Instance;

    /// <summary>For a replaced item this returns the id of its replacement. -1 means no item.</summary>
    public virtual int id
    {
        get => ItemDatabase.GetRedirectedIDGlobal(_id);
        set => _id = value;
    }

    public virtual double Count
    {
        get => count;
        set => count = value;
    }

    /// <summary>Null for an unknown id.</summary>
    public virtual ItemData Data
    {
        get => Get(id);
        set => _id = IdOf(value);
    }

    public virtual Sprite Icon => Data == null ? null : Data.Icon;

    /// <summary>The count in its short form.</summary>
    public string Label => Count.ToStringShortened();

    /// <summary>The name in the database, which is also the key of the name that players read.</summary>
    public string Name => NameOf(Data, id);

    public double Weight => ItemData.WeightGet(Data, Count);
    public ItemData.WeightMode WeightMode => Data == null ? ItemData.WeightMode.Weightless : Data.Weight;

    public static ItemData Get(int id) => ItemDatabase.Get(id);

    public static bool operator ==(Item left, Item right) => left is null || right is null ? left is null && right is null : left.Data == right.Data;
    public static bool operator !=(Item left, Item right) => !(left == right);

    public static Item operator +(Item left, Item right)
    {
        if (left == right)
            left.Count += right.Count;
        else
            EngineLog.Error("Can't add " + right.Name + " to " + left.Name);
        return left;
    }

    public static Item operator -(Item left, Item right)
    {
        if (left == right)
            left.Count -= right.Count;
        else
            EngineLog.Error("Can't remove " + right.Name + " from " + left.Name);
        return left;
    }

    public static Item operator +(Item item, double value)
    {
        item.Count += value;
        return item;
    }

    public static Item operator -(Item item, double value) => item + -value;

    /// <summary>Whether both have the same kind and their counts differ by less than a half.</summary>
    public static bool IsIdentical(Item left, Item right) =>
        left is not null && right is not null && left.id == right.id && Math.Abs(left.Count - right.Count) < 0.5;

    public static bool IsSameType(Item left, Item right) => left is not null && left == right;

    /// <param name="_boost">The share that is added: 0.5 gives one and a half times the value. A negative one changes nothing.</param>
    public static double BoostValue(double _value, float _boost) => _boost > 0 ? _value + _boost * _value : _value;

    public static Item BoostItem(Item _item, float _boost, bool _clone = false)
    {
        var item = _clone ? _item.Clone() : _item;
        item.Count = BoostValue(item.Count, _boost);
        return item;
    }

    public static Item[] BoostItems(Item[] _items, float _boost, bool _clone = false)
    {
        var boosted = _items?.Select(item => BoostItem(item, _boost, _clone));
        return _clone ? boosted : _items;
    }

    public static List<Item> BoostItems(List<Item> _items, float _boost, bool _clone = false)
    {
        var boosted = _items?.ConvertAll(item => BoostItem(item, _boost, _clone));
        return _clone ? boosted : _items;
    }

    /// <summary>Returns copies of the items with the operation applied to each.</summary>
    public static Item[] Process(IList<Item> list, Action<Item> operation)
    {
        var result = new Item[list.Count];
        for (var i = result.Length - 1; i >= 0; i--)
            operation(result[i] = new Item(list[i]));
        return result;
    }

    /// <summary>Adds to the list's entry of the same kind, or appends a copy. Without a list it returns a new one with the item itself.</summary>
    public static List<Item> AddItemsToListWithoutDuplicates(Item item, List<Item> destinationList = null)
    {
        if (item is null)
            return destinationList ?? [];
        if (destinationList == null)
            return [item];
        if (destinationList.Find(item.IsSameType) is { } present)
            present.Count += item.Count;
        else
            destinationList.Add(item.Clone());
        return destinationList;
    }

    public static List<T> AddItemsToListWithoutDuplicates<T>(IEnumerable<IItem> addItems, List<T> destinationList = null) where T : IItem, new()
    {
        destinationList ??= [];
        foreach (var added in addItems ?? [])
        {
            var present = ItemsUtilities.IndexOf(destinationList, added.id);
            if (present >= 0)
            {
                var entry = destinationList[present];
                entry.Count += added.Count;
                continue;
            }
            var copy = new T();
            copy.CopyFrom(added);
            destinationList.Add(copy);
        }
        return destinationList;
    }

    public bool IsIdentical(Item other) => IsIdentical(this, other);
    public bool IsSameType(Item other) => IsSameType(this, other);

    public Item Clone() => new(this);

    public virtual void CopyFrom(IItem source) => (_id, count) = (IdOf(source.Data), source.Count);

    public virtual JsonObject Serialize() => new() { ["n"] = id, ["c"] = Count.ToString(CultureInfo.InvariantCulture) };

    public virtual void Deserialize(JsonObject _data)
    {
        _id = _data.Get("n", 0);
        // Older saves keep the id under "i".
        if (id < 0)
            _id = _data.Get("i", -1);
        count = _data.Get("c", 0d);
    }

    /// <summary>An item without a definition equals null.</summary>
    public override bool Equals(object obj) => obj is Item other ? Data == other.Data : obj == null && Data == null;

    public override int GetHashCode() => id;
    public override string ToString() => Name + " x" + Count.ToStringShortened();

    internal static int IdOf(ItemData data) => data == null ? -1 : data.ID;
    internal static string NameOf(ItemData data, int id) => data == null ? $"NULL ({id})" : data.ObjectName;

    void IMadeFromText.MakeFromText(string text) => (_id, count) = ItemText.Read(text);
}
