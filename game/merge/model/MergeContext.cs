using Vantor.Game.MergeCollections;

namespace Vantor.Game;

/// <summary>A building with a merge board. It owns the board, the funnel and the inventory, and makes their pieces count as the player's items.</summary>
public class MergeContext : EntityBase
{
    [Stored] Inventory _inventory = new();
    [Stored] Board _board = new();
    [Stored] BubbleSpawner _bubbleSpawner = new();
    [Stored, Description("the pieces that belong to this board; empty for all")] List<ElementData> usingElements = [];
    [Stored, Description("boards of one name share their recipes; left out, the name of the entity type")] string boardName;
    [Stored, Description("a boost that shortens the waits of pieces")] EffectData.Reference effectDelayRegenerate;
    [Stored, Description("a wait during that boost; O is the usual wait in seconds, and B is 1")] Expression boostDelayFormula = new("O / B");

    IExternalStorage[] _storages = [];

    /// <summary>The player's first merge board, or null.</summary>
    public static MergeContext Current => Find(null);

    public Board Board => _board;
    public Inventory Inventory => _inventory;
    public Funnel Funnel { get; } = new();
    public BubbleSpawner BubbleSpawner => _bubbleSpawner;
    public List<ElementData> UsingElements => usingElements;
    public EffectData EffectDelayRegenerate => effectDelayRegenerate.Entry;
    public Expression EffectDelayFormula => boostDelayFormula;
    public string BoardName => string.IsNullOrEmpty(boardName) && EntityData != null ? boardName = EntityData.ObjectName : boardName;

    /// <summary>False while the building is a ruin, and while its saved pieces are not placed yet.</summary>
    public bool CanBePlayed => !IsDestroyed && _board.IsBoardLocked && !IsRuined;

    /// <summary>The player's board of that type, or without a type the first board. Null when there is none.</summary>
    public static MergeContext Find(EntityData type)
    {
        var entities = PlayerEntities.Current;
        return entities == null ? null : type == null ? entities.GetEntity<MergeContext>() : entities.GetEntity(type) as MergeContext;
    }

    /// <summary>The player's board that takes an item as a piece, or null.</summary>
    public static MergeContext FindOwner(ItemData item) => PlayerEntities.Current.GetEntity<MergeContext>(context => context.Accepts(item));

    public bool Accepts(ItemData item) =>
        ElementDatabase.GetElementDataFromItemData(item) is var data && data != null && (usingElements.Count == 0 || usingElements.Contains(data));

    public override void Init()
    {
        _board.Initialization(this);
        _inventory.Initialization(this);
        Funnel.Initialization(this);
        // The board of a visited friend must not count as the player's.
        if (Player.IsCurrent)
            _storages = [new MergeFunnelExternalStorageProvider(Funnel), new MergeRemoveOnlyExternalStorageProvider(_inventory), new MergeRemoveOnlyExternalStorageProvider(_board)];
        foreach (var storage in _storages)
            ExternalStorageManager.Instance.AddStorage(storage);
        _bubbleSpawner.Initialization(this);
        base.Init();
    }

    public override void Start()
    {
        if (Player.IsCurrent)
            CollectStrayPieces();
    }

    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        if (IsDestroyed)
            return;
        using (ExternalStorageManager.Instance.LockEvents(isClearing))
            foreach (var storage in _storages)
                ExternalStorageManager.Instance.RemoveStorage(storage);
        _bubbleSpawner.DeInitialization();
        foreach (var element in _board)
            element.DeActivate();
        base.Destroy(isClearing, removeViewObject);
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["brd"] = _board.Serialize();
        data["inv"] = _inventory.Serialize();
        data["fnl"] = Funnel.Serialize();
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        if (_data.Get<JsonObject>("brd") is { } board)
            _board.Deserialize(board);
        if (_data.Get<JsonObject>("inv") is { } inventory)
            _inventory.Deserialize(inventory);
        if (_data.Get<JsonObject>("fnl") is { } funnel)
            Funnel.Deserialize(funnel);
        base.Deserialize(_data);
    }

    /// <summary>Pieces that the player gained in a scene without this board lie in an ordinary storage. They move to the funnel.</summary>
    void CollectStrayPieces()
    {
        var items = PlayerItems.Current;
        foreach (var element in ElementDatabase.EnumerateEntries())
            if (Accepts(element.Item) && items.ItemCountInStorage(element.Item) is var count and > 0 && items.GetStorage(element.Item).Remove(element.Item, count))
                ExternalStorageManager.Instance.AddAndLockEvent(new Item(element.Item, count));
    }
}
