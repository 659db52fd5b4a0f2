namespace Vantor.Game;

/// <summary>The player's progress in one set. It follows the inventory until <see cref="Discard"/> is called.</summary>
public class ItemCollections : ISerializable<JsonObject>
{
    readonly EntityCollections manager;

    // Before the first completion, a gained item waits here until the player looks at the album.
    readonly List<ItemData> pendingItems = [];

    // Saved ids that name no item are written back as they were.
    readonly List<object> unknownIds = [];

    public ItemCollections(EntityCollections manager) : this(null, manager) { }

    public ItemCollections(CollectionData data, EntityCollections manager)
    {
        Data = data;
        this.manager = manager;
        PlayerItems.OnGlobalItemsUpdate += CheckItems;
    }

    public CollectionData Data { get; private set; }

    /// <summary>How many times the set was completed.</summary>
    public int Completed { get; private set; }

    /// <summary>An inactive set has no progress and cannot be completed.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>The items that the album no longer shows as a silhouette.</summary>
    public List<ItemData> Known { get; } = [];

    public bool ReachedCompleteLimit => !Data.IsInfinite && Completed >= Data.MaxCount;

    public bool CanComplete => IsActive && !ReachedCompleteLimit && PlayerItems.Current.CanRemoveItems(Data.Requests);

    /// <summary>The number of goals whose full count the player owns.</summary>
    public int CurrentProgress => IsActive ? Data.Requests.FindAll(PlayerItems.Current.CanRemoveItem).Count : 0;

    public void Discard() => PlayerItems.OnGlobalItemsUpdate -= CheckItems;

    public void CheckItems(int id, double delta, SceneObject source)
    {
        var item = Data == null ? null : Data.FindGoal(id);
        if (item == null)
            return;
        if (delta >= 0)
        {
            if (Completed > 0 || Known.Contains(item))
                MakeKnown(item);
            else
                pendingItems.AddOnce(item);
            if (CanComplete)
                manager.CollectionCanComplete(this);
        }
        manager.CollectionUpdate(this, item, delta > 0);
    }

    public bool TryComplete()
    {
        if (!CanComplete)
            return false;
        FlushPendingItems();
        if (Data.RemoveItemsAtComplete && !PlayerItems.Current.RemoveItems(Data.Requests, null, DisplayType.Hidden))
            return false;
        // The count comes first, so that a save caused by the gain cannot hold the reward without it.
        Completed++;
        PlayerItems.Current.AddItems(Data.Rewards, null, ProcessMethod.NoCheck);
        manager.CollectionComplete(this);
        return true;
    }

    public void DisableCollection()
    {
        if (!IsActive)
            return;
        IsActive = false;
        manager.CollectionDisabled(this);
    }

    public void EnableCollection()
    {
        if (IsActive)
            return;
        IsActive = true;
        manager.CollectionEnabled(this);
    }

    /// <summary>The waiting items that the player still owns become known.</summary>
    public void FlushPendingItems()
    {
        foreach (var item in pendingItems)
            if (PlayerItems.Current.ItemCount(item) > 0)
                MakeKnown(item);
        pendingItems.Clear();
    }

    public void CheckForAlreadyHavingKnownItems()
    {
        foreach (var goal in Data.Requests)
            if (PlayerItems.Current.ItemCountInStorage(goal.id) > 0)
                MakeKnown(goal.Data);
    }

    public JsonObject Serialize() => new()
    {
        ["name"] = Data.ObjectName,
        ["cou"] = Completed,
        ["en"] = IsActive,
        ["knw"] = new JsonArray([.. Known.ConvertAll(static item => (object)item.ID), .. unknownIds]),
    };

    /// <summary>Leaves <see cref="Data"/> null when the saved name is unknown.</summary>
    public void Deserialize(JsonObject _data)
    {
        Known.Clear();
        unknownIds.Clear();
        Data = CollectionDatabase.GetCollectionByName(_data.Get("name", ""));
        if (Data == null)
            return;
        Completed = _data.Get("cou", 0);
        IsActive = _data.Get("en", false);
        foreach (var saved in _data.Get<JsonArray>("knw") ?? [])
        {
            var item = ExSystemObject.TryCast(saved, out int id) ? ItemDatabase.Get(id) : null;
            if (item != null)
            {
                MakeKnown(item);
                continue;
            }
            EngineLog.Warning($"The item {saved} of the collection {Data} is unknown. It stays in the profile.");
            unknownIds.Add(saved);
        }
        CheckForAlreadyHavingKnownItems();
    }

    void MakeKnown(ItemData item) => Known.AddOnce(item);
}
