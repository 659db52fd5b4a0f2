namespace Vantor.SDK;

/// <summary>
/// The player's inventory. It keeps every item in one of its storages, and also counts what the external storages hold. Spend prices through
/// <see cref="Payment"/>, which offers what is missing.
/// </summary>
public partial class PlayerItems : PlayerStored<PlayerItems>
{
    /// <summary>A component below the player's object that wants items, such as the open orders.</summary>
    public interface IItemRequester
    {
        /// <summary>Its requests have changed.</summary>
        event Action OnUpdate;

        double GetItemRequested(int _itemId);
        IEnumerable<(int Id, double Count)> GetRequestedItems();
    }

    public new const string NameShort = "it", NameFull = "Items";

    [Stored, Description("what a new player owns")]
    List<Item> itemsDefault = [];

    [Description("an item goes to the first storage whose filters accept it, or else to the first of all")]
    public Storage[] Storages = [new()];

    readonly HashSet<int> shownItems = [];
    readonly Dictionary<int, Storage> storageBindings = [];
    readonly Dictionary<int, double> requestCount = [];
    readonly List<IItemRequester> requesters = [];

    public Item Coins => GetItemForced(Item.CoinID);
    public Item Goods => GetItemForced(Item.CandyID);
    public Item Experience => GetItemForced(Item.ExperienceID);
    public Item Gems => GetItemForced(Item.GemID);

    static ExternalStorageManager External => ExternalStorageManager.Instance;

    public static List<Item> MultResources(List<Item> _resources, float _multiplier) => Item.BoostItems(_resources, _multiplier);

    public static List<Item> AddItemsToListWithoutDuplicates(Item item, List<Item> destinationList = null) =>
        Item.AddItemsToListWithoutDuplicates(item, destinationList);

    public static List<T> AddItemsToListWithoutDuplicates<T>(IEnumerable<IItem> addItems, List<T> destinationList = null)
        where T : IItem, new() => Item.AddItemsToListWithoutDuplicates(addItems, destinationList);

    /// <summary>How many the player owns, in the storages and outside them.</summary>
    public double ItemCount(ItemData.Reference _id) => External.GetCountItemInStorages(_id) + ItemCountInStorage(_id);

    public double ItemCount(string _name) => ItemCount(ItemDatabase.Get(_name));

    public double ItemCountInStorage(ItemData.Reference _id) => GetItemInStorage(_id)?.Count ?? 0;

    /// <summary>Returns a new value with the owned count, or null if the player has none.</summary>
    public Item GetItem(ItemData.Reference _id) => ItemCount(_id) is var count and > 0 ? new Item(_id, count) : null;

    public Item GetItem(string _name) => GetItem(ItemDatabase.Get(_name));

    /// <summary>Returns the storage's own entry, or null. Do not change it.</summary>
    public Item GetItemInStorage(ItemData.Reference _id) => GetStorage(_id).GetItem(_id);

    public Item GetItemInStorage(string _name) => GetItemInStorage(ItemDatabase.Get(_name));

    /// <summary>Returns the matching entries of all storages. Do not change them. Their count may be 0.</summary>
    public List<Item> GetItems(Predicate<Item> _match)
    {
        var found = new List<Item>(External).FindAll(_match);
        for (var i = Storages.Length - 1; i >= 0; i--)
            for (var j = Storages[i].Items.Count - 1; j >= 0; j--)
                if (_match(Storages[i].Items[j]))
                    found.Add(Storages[i].Items[j]);
        return found;
    }

    /// <summary>Whether the player has ever received the item.</summary>
    public bool IsShownItem(ItemData.Reference _id) => shownItems.Contains(_id.ID);

    /// <summary>How many all requesters want together.</summary>
    public double GetItemRequested(int _itemId) => requestCount.GetValueOrDefault(_itemId);

    public double GetItemRequested(IItemRequester _requester, int _itemId) => _requester.GetItemRequested(_itemId);

    /// <summary>The storage in which the item is kept.</summary>
    public Storage GetStorage(ItemData.Reference _itemId) => storageBindings.TryGetValue(_itemId.ID, out var storage) ? storage : Storages[0];

    /// <summary>The storage with that name, or else the first.</summary>
    public Storage GetStorage(string _tag = null) => (string.IsNullOrEmpty(_tag) ? null : FindStorage(_tag)) ?? Storages[0];

    /// <summary>Asks the player to enlarge the item's storage.</summary>
    public void StorageRequestUpgrade(ItemData.Reference _itemID) => GetStorage(_itemID).RequestUpgrade();

    public void StorageRequestUpgrade(Item _item) => StorageRequestUpgrade(_item.id);

    /// <summary>Asks the player to enlarge the first storage that has no room for the items, if there is one.</summary>
    public void StorageRequestUpgrade(IEnumerable<IItem> _items) => GetStorageTight(_items)?.RequestUpgrade();

    /// <summary>Binds every item of the database to a storage. Unless forced, it does nothing once the player has received an item.</summary>
    public void InitCache(bool _forced = false)
    {
        if (!_forced && shownItems.Count > 0)
            return;
        shownItems.Clear();
        storageBindings.Clear();
        foreach (var storage in Storages)
        {
            storage.Owner = this;
            storage.Filters.ValidateTagMask();
            storage.FilteredItems.Clear();
        }
        foreach (var item in ItemDatabase.EnumerateEntries())
        {
            var storage = Array.Find(Storages, storage => storage.Filters.CheckFilter(item)) ?? Storages[0];
            storageBindings[item.ID] = storage;
            storage.FilteredItems.Add(item.ID);
        }
        DetachExternalStorages();
        External.OnElementAdded += OnExternalAdded;
        External.OnElementRemoved += OnExternalRemoved;
    }

    /// <summary>Moves every entry to the storage that its item is bound to now.</summary>
    public void RedistributeItems()
    {
        var entries = new List<Item>();
        foreach (var storage in Storages)
            entries.AddRange(storage.Items);
        ClearStorages();
        foreach (var entry in entries)
            GetStorage(entry.id).Add(entry, ProcessMethod.NoCheck);
    }

    public override bool IsMultiplayer() => true;
    public override bool CanSave() => true;

    /// <summary>Returns true if the designer data has a problem.</summary>
    public override bool SelfTest()
    {
        var unknown = itemsDefault.FindAll(static item => item is null || item.Data == null);
        unknown.ForEach(_ => EngineLog.Error("Items. 1. Default items contains null", this));
        if (Storages.Length == 0)
        {
            EngineLog.Write("Items. 2. No storages found");
            return true;
        }
        if (unknown.Count == 0)
            EngineLog.Write("Items is Ok.");
        return unknown.Count > 0;
    }

    protected Item GetItemForced(ItemData.Reference _id)
    {
        GetStorage(_id).GetItemForced(_id);
        return new Item(_id, ItemCount(_id));
    }

    protected override void WhenCreated()
    {
        InitCache();
        ItemsUpdatedEvent += (id, count) => ItemsUpdatedEventGlobal?.Invoke(Player, id, count);
        ItemUpdatedEventEnd += (id, count, source, type, isFirst) => ItemUpdatedEventEndGlobal?.Invoke(Player, id, count, source, type, isFirst);
        // The level table starts to follow the experience when it is loaded.
        _ = PlayerExperience.Instance;
    }

    protected override void WhenStarted()
    {
        requesters.AddRange(Player.SceneObject.GetAllBelow<IItemRequester>());
        foreach (var requester in requesters)
            requester.OnUpdate += RefreshRequestList;
        Player.OnBeforeLoad += ClearRequests;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        foreach (var requester in requesters)
            requester.OnUpdate -= RefreshRequestList;
        Player.OnBeforeLoad -= ClearRequests;
        DetachExternalStorages();
    }

    Storage FindStorage(string name) => Array.Find(Storages, storage => storage.StorageName == name);

    void ClearStorages()
    {
        foreach (var storage in Storages)
            storage.Clear();
    }

    void DetachExternalStorages()
    {
        External.OnElementAdded -= OnExternalAdded;
        External.OnElementRemoved -= OnExternalRemoved;
    }

    void ClearRequests(Player player, bool isFirstLoad)
    {
        if (player == Player)
            requestCount.Clear();
    }

    void RefreshRequestList()
    {
        requestCount.Clear();
        foreach (var requester in requesters)
            foreach (var (id, count) in requester.GetRequestedItems())
                requestCount[id] = GetItemRequested(id) + count;
    }
}
