namespace Vantor.Game;

/// <summary>An item that lies on the map until the player taps it and has room for it. It is saved with the profile.</summary>
public class ItemObject : ClickerObjectBase, IClickable
{
    const string TemplateName = "ItemObject";

    /// <summary>All that have not been taken yet.</summary>
    public static readonly List<ItemObject> Items = [];

    /// <summary>Saved records of items that this version does not know. They are written back unchanged.</summary>
    static readonly JsonArray unknown = [];

    [Description("shows the icon")]
    public SpritePainter Sprite;

    public bool IsSaved { get; set; } = true;

    public Item Item
    {
        get;
        set
        {
            field = value;
            ApplyItem();
        }
    }

    public static ItemObject Create(Item item, Vector3 position)
    {
        var made = Pool is var pool && pool != null && pool.Has(TemplateName) ? pool.Spawn(TemplateName).Get<ItemObject>() : MakePlain(item.Name);
        Items.Add(made);
        (made.Item, made.IsSaved, made.Transform.Position) = (item, true, position);
        return made;
    }

    /// <summary>Removes it without giving its item.</summary>
    public static void Destroy(ItemObject removed)
    {
        Items.Remove(removed);
        if (removed != null)
            removed.Despawn();
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void InitSave() => PlayerData.SerializationSubscribe<JsonArray>("iobj", OnSerialize, OnDeserialize);

    public static JsonArray OnSerialize(Player player)
    {
        if (Items.Count == 0 && unknown.Count == 0)
            return null;
        var records = new JsonArray();
        foreach (var lying in Items)
            if (lying != null && lying is { Item: not null, IsSaved: true, Transform.Position: var position })
                records.Add(new JsonObject { ["i"] = lying.Item.Serialize(), ["p"] = new JsonObject { ["x"] = position.X, ["z"] = position.Z } });
        records.AddRange(unknown);
        return records;
    }

    public static void OnDeserialize(Player player, JsonArray data)
    {
        while (Items.Count > 0)
            Destroy(Items[^1]);
        unknown.Clear();
        if (data == null || !player.IsCurrent)
            return;
        foreach (var element in data)
        {
            var record = element as JsonObject;
            var (item, place) = (new Item(record.Get<JsonObject>("i")), record.Get<JsonObject>("p"));
            if (item.Data != null)
                Create(item, new Vector3(place.Get("x", 0f), 0, place.Get("z", 0f)));
            else
            {
                EngineLog.Warning($"The unknown item {item.id} lies on the map. It stays in the profile.");
                unknown.Add(element);
            }
        }
    }

    public void ApplyItem()
    {
        if (Sprite != null)
            Sprite.Sprite = Item?.Icon;
    }

    public virtual void OnTap()
    {
        if (Item is not { } item)
            return;
        if (!PlayerItems.Current.AddItem(item, SceneObject))
        {
            PlayerItems.Current.StorageRequestUpgrade(item);
            return;
        }
        Items.Remove(this);
        Item = null;
        OnCollected();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        OnInit();
    }

    static ItemObject MakePlain(string name)
    {
        var made = new SceneObject(name);
        var box = made.Add<HitBox>();
        (box.IsTrigger, box.Size) = (true, new Vector3(1, 1, 0.1f));
        var lying = made.Add<ItemObject>();
        lying.Sprite = made.Add<SpritePainter>();
        made.Add<Billboard>();
        return lying;
    }
}
