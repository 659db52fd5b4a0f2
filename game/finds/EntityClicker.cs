namespace Vantor.Game;

/// <summary>A find that is an entity and wanders about. Besides its group's drop, it gives what a generator draws.</summary>
public class EntityClicker : EntityBase, ITapRank
{
    [Stored, Id(typeof(TaskDatabase)), Description("draws what it gives: the items of its tasks, or without tasks its rewards")]
    int taskGenerator;

    TownUnit animal;
    ComponentMapObjectData map;

    public TaskData TaskGenerator => TaskDatabase.Get(taskGenerator);

    public TapRank TapRank => TapRank.Waits;

    public override void Init()
    {
        base.Init();
        map = GetData<ComponentMapObjectData>();
        (map.IsDynamic, map.IsDraggable, map.FocusOnTap) = (true, false, false);
        map.OnSelectFirst += OnTap;
    }

    public override void OnViewEnable()
    {
        animal = GetViewComponentInChildren<TownUnit>();
        if (animal == null || AreaManager.Instance == null)
            return;
        var areas = AreaManager.Instance.AreasUnlocked;
        var near = areas.FindAll(area => area.Nodes.Exists(node => animal.CanReach(node.WorldPosition)));
        if ((near.Count > 0 ? near : areas).GetRandom() is { } area)
            animal.MoveAround(area.Center, new Vector2(area.Size.X, area.Size.Z), false);
    }

    public virtual bool OnTap(bool isCurrentPlayer)
    {
        if (IsDestroyed || ClickerManager.Instance == null || !ClickerManager.Instance.DoClick(this))
            return false;
        Collect();
        return true;
    }

    public void Collect()
    {
        map.IsClickableSet((object)ViewGameObject ?? this, false, 5);
        if (animal != null)
            animal.Stop();
        var (view, position) = (ViewGameObject, Position);
        ClickerObjectBase.PlayPuff(position, ClickerObjectBase.DefaultPuff);
        // It leaves the store first: its stars may bring a level, and its group then counts the entities.
        Destroy(false, false);
        Player.Items().AddItems(GetDrop(), view, ProcessMethod.NoCheck);
        Destroy(view);
    }

    public List<Item> GetDrop()
    {
        var drawn = TaskGenerator.Generate();
        List<Item> drop = drawn.Tasks.Count > 0 ? [.. drawn.Tasks] : [.. drawn.Rewards.ToItems()];
        if (drop.Count > 0)
            return drop;
        EngineLog.Error("Empty tasks generated for " + TaskGenerator.ObjectName, this);
        return [new Item(Item.Experience, 1)];
    }
}
