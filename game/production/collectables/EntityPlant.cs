namespace Vantor.Game;

/// <summary>
/// A tree or bush that grows the product of its first recipe by itself. Each growth takes a life when it starts. After the last harvest
/// the plant is dead: only then can it be cleared, or revived with <see cref="SetLives"/>.
/// </summary>
public class EntityPlant : EntityCollectable
{
    [Stored, Description("clearing it uses the tool up")]
    bool useItem = true;

    [Stored, Id(typeof(ItemDatabase)), Description("the tool that clears the dead plant; left out, none is needed")]
    int itemRequired;

    [Stored, Description("how many of itemRequired it costs")] double itemCount = 1;

    [Stored, Description("it never dies")]
    bool unlimitedLives;

    [Stored, Description("how often it bears fruit")]
    byte livesMax = 1;

    [Description("what clearing the dead plant gives")]
    public ItemLight[] DroppedItems = [];

    [Stored, Description("what clearing it may give besides")]
    RandomWeightedItems randomDroppedItems = new();

    public ComponentJobQueueData jobs { get; private set; }

    /// <summary>Null for a type without a recipe.</summary>
    public ItemData Fruit { get; private set; }

    public bool IsDead => Lives == 0 && !jobs.GotJob() && !GotDrop();

    public override Item Price => itemRequired < 1 ? null : new Item(itemRequired, itemCount);
    public override int ItemRequiredID => itemRequired;
    public override double ItemCount => itemCount;

    /// <summary>The random part is drawn anew on every read.</summary>
    public override Item[] Drop => [.. ItemLight.AsItems(DroppedItems), .. randomDroppedItems.Get()?.Items ?? []];

    public override byte LivesMax => unlimitedLives ? byte.MaxValue : livesMax;
    public override bool UseItem => useItem;
    public override bool IsCollectable => IsDead;
    public override bool CanCollect => IsDead && base.CanCollect;

    public override void Init()
    {
        base.Init();
        jobs = GetData<ComponentJobQueueData>();
        jobs.OnDropsClaimed += _ => StartGrow();
        if (jobs.RecipeList is [var first, ..])
            Fruit = first.Item.Data;
        else
            EngineLog.Error($"Fruit for {name} is not specified!", this);
    }

    public override void Start()
    {
        base.Start();
        StartGrow();
    }

    public bool GotDrop() => jobs.GotDrop();

    public override bool ContainDrops(int itemId) => Array.Exists(DroppedItems, item => item.id == itemId) || randomDroppedItems.Contains(itemId);

    public override CollectResult Collect(bool forced, ItemData tool = null) => IsDead ? base.Collect(forced, tool) : CollectResult.UnknownError;

    public override void CollectLivesChange()
    {
        if (!unlimitedLives)
            base.CollectLivesChange();
    }

    /// <summary>No lives kill it at once, with its fruit. Any other number lets it grow again.</summary>
    public override void SetLives(byte liveCount)
    {
        Lives = liveCount;
        if (liveCount == 0)
        {
            jobs.ClearJobs();
            jobs.ClearDrop();
            CurrentEntityState = EntityState.BROKEN;
            return;
        }
        StartGrow();
        if (ViewObject == null)
            return;
        ViewObjectDestroy();
        ViewObjectCreate();
    }

    public void StartGrow()
    {
        if (GotDrop() || jobs.GotJob())
            CurrentEntityState = EntityState.NONE;
        else if (Lives == 0)
            CurrentEntityState = EntityState.BROKEN;
        else if (Fruit != null)
        {
            CollectLivesChange();
            jobs.AddJob(Fruit);
            CurrentEntityState = EntityState.PRODUCE;
        }
    }
}
