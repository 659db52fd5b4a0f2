namespace Vantor.Game;

/// <summary>Catches the goods that a full storage cuts off, and puts them into a pile near their source.</summary>
public class StorageExcessSpawner : SceneComponent
{
    const float SettleSeconds = 0.1f;

    [Stored, Description("the type of the piles")]
    EntityData.Reference entityData;

    [Stored, Description("goods join a pile that is nearer to their source than this")]
    float distanceToAbsorb = 5;

    [Stored, Description("the box around the source in which it looks for a free cell")]
    Vector3 boundsSize = Vector3.One;

    [Stored, Description("it takes the free cell that is lowest on the screen, not the nearest")]
    bool prioritizeScreenClose;

    [Stored, Description("items join a pile nearby before a new pile is made")] bool tryFirstAddToNearExcess = true;

    [Stored, Description("whether the intercepts are in force")]
    bool interceptPlayerOnAddOverride;

    [Stored, Description("which gains go into piles, by their method and the item's tags")] StorageIntercept[] intercepts = [];

    /// <summary>The cells of the piles that were placed a moment ago.</summary>
    readonly HashSet<Node> reserved = [];

    public static StorageExcessSpawner Instance { get; private set; }

    public float DistanceToAbsorb => distanceToAbsorb;

    /// <summary>Returns the pile that has taken the items, or null. Without a source, it lies where the camera looks.</summary>
    public EntityStorageExcess AddOrCreateStorageExcess(int id, double count, SceneObject source)
    {
        var origin = source != null ? source.Transform.Position : GameCamera.PointCamera();
        var pile = !tryFirstAddToNearExcess ? null
            : PlayerEntities.Current.GetEntity<EntityStorageExcess>(near => near.IsOpen && Vector3.Distance(near.Position, origin) < distanceToAbsorb);
        if (pile == null)
            pile = CreatePile(origin);
        if (pile == null)
        {
            EngineLog.Error($"[{nameof(StorageExcessSpawner)}] EntityStorageExcess is null", this);
            return null;
        }
        // The goods count as gained only when the pile is taken.
        using (ExternalStorageManager.Instance.LockEvents())
            pile.Add(new Item(id, count));
        // The goods fly to the view, so it must exist now.
        pile.ViewObjectCreate();
        var position = pile.Position;
        Delay.CallIn(() => Effects.Play(position, "Puff"), SettleSeconds);
        return pile;
    }

    protected override void WhenCreated()
    {
        Instance = this;
        PlayerItems.OnTruncateExcess += OnTruncateExcess;
        ExternalStorageManager.Instance.OnCantAdd += OnCantAdd;
        if (interceptPlayerOnAddOverride)
            ExternalStorageManager.Instance.OnAddOverride += OnAddOverride;
    }

    protected override void WhenDestroyed()
    {
        PlayerItems.OnTruncateExcess -= OnTruncateExcess;
        ExternalStorageManager.Instance.OnCantAdd -= OnCantAdd;
        ExternalStorageManager.Instance.OnAddOverride -= OnAddOverride;
    }

    void OnTruncateExcess(int id, double count, SceneObject source) => OnCantAdd(new Item(id, count), ProcessMethod.Truncate, source);

    // What may be refused is refused: it waits on its building, and the storage offers its upgrade.
    IExternalStorage OnCantAdd(Item item, ProcessMethod method, SceneObject source)
    {
        if (method != ProcessMethod.Truncate)
            return null;
        Delay.CallIn(reserved.Clear, SettleSeconds, this);
        return AddOrCreateStorageExcess(item.id, item.Count, source);
    }

    IExternalStorage OnAddOverride(Item item, ProcessMethod method, SceneObject source) =>
        Array.Exists(intercepts, rule => rule.Transaction == method && (item.Data.TagMask & rule.Tags) != 0)
            ? AddOrCreateStorageExcess(item.id, item.Count, source) : null;

    EntityStorageExcess CreatePile(Vector3 origin)
    {
        if (entityData.Entry is var type && (type == null || type.SerializedBahaviour is not EntityStorageExcess))
            return null;
        return (EntityStorageExcess)EntityBase.Create(type, FindFreeCell(origin) ?? FindFreeCell(GameCamera.PointCamera()) ?? origin);
    }

    Vector3? FindFreeCell(Vector3 position)
    {
        var free = FreeCells(new Bounds(position, boundsSize));
        if (free.Count == 0 && Map.Instance[position]?.GetObject() is { } standing)
            free = FreeCells(new Bounds(position, boundsSize + standing.GetSize(true)));
        Node best = null;
        foreach (var node in free)
            if (!reserved.Contains(node) && (best == null || Rank(node) < Rank(best)))
                best = node;
        if (best == null)
            return null;
        reserved.Add(best);
        return best.WorldPosition;

        float Rank(Node node) => prioritizeScreenClose ? node.WorldPosition.X + node.WorldPosition.Z : Vector3.DistanceSquared(node.WorldPosition, position);
    }

    // A pile on locked land could not be tapped.
    static List<Node> FreeCells(Bounds box) => new List<Node>(Map.Instance.GetNodesInArea(box)).FindAll(static node =>
        node is { Walkable: true } && node.GetObject() == null && (AreaManager.Instance == null || AreaManager.GetUnlocked(node.AreaIndex())));
}
