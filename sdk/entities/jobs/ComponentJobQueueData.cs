namespace Vantor.SDK;

/// <summary>
/// The timed jobs of one entity and its finished products. The queue never pays for a job: the caller takes the ingredients and then
/// calls <see cref="AddJob(int, int, double)"/>. Each instance event is raised before its static twin.
/// </summary>
public partial class ComponentJobQueueData : ComponentData<ComponentJobQueue, ComponentJobQueueSettings>, GamePricing.IHandle
{
    public static event Action<ComponentJobQueueData, EntityJob> OnGlobalProduceEnqueue, OnGlobalProduceFinish;
    public static event Action<ComponentJobQueueData, EntityJob, bool> OnGlobalProduceBegin;

    public event Action<ComponentJobQueueData, EntityJob> OnProduceEnqueue, OnProduceFinish;

    /// <summary>The flag is false for a job that was put into an empty queue, and true when it follows another or a new view must show it.</summary>
    public event Action<ComponentJobQueueData, EntityJob, bool> OnProduceBegin;

    /// <summary>Raised about once a second with the running job.</summary>
    public event Action<ComponentJobQueueData, EntityJob> OnProduceUpdate;

    public List<ItemCraftData> RecipeList = [];

    [Description("offers the bonus product for a while after each finished job")]
    public bool UseBonusTime;

    [Description("how many seconds the bonus product is offered")]
    public int BonusTime;

    public Item Bonus = new();

    [Stored, Description("the value of this effect is the share of the time that new jobs save")]
    EffectData.Reference timeEffect;

    /// <summary>The first one is running. Null until the first job or load.</summary>
    [NonSerialized, DataLocal] public Queue<EntityJob> jobs;

    [NonSerialized] public EntityDrop BonusDrop;

    /// <summary>Called when the time of a bonus offer runs out, whether it was claimed or not.</summary>
    [NonSerialized] public Action OnBonusEnd;

    EntityJob lastAddedJob;
    Moment bonusTime;

    public bool BonusActive { get; private set; }

    /// <summary>The seconds left of the running job, or 0.</summary>
    public int Timer => GetCurrentJob()?.Timer ?? 0;

    public DatabaseEntry Entry => Entity.EntityData;

    /// <summary>Whether <see cref="AddJob(int, int, double)"/> would refuse. The running job needs no slot.</summary>
    public bool IsFull => jobs != null && jobs.Count > queueSlots;

    SceneObject ViewObject => Entity.ViewGameObject;

    /// <summary>The recipes that exist in the running build.</summary>
    public IEnumerable<ItemCraftData> GetBundleRecipes()
    {
        foreach (var recipe in RecipeList)
            if (recipe.IsAvailableInBundle)
                yield return recipe;
    }

    public ItemCraftData GetRecipe(int itemId) => RecipeList.Find(recipe => recipe.Item.id == itemId && recipe.IsAvailableInBundle);

    public ItemCraftData GetRecipe(ItemData item) => item == null ? null : GetRecipe(item.ID);

    /// <summary>The seconds that a job of the recipe takes with the player's boosts.</summary>
    public int GetRecipeTime(ItemCraftData recipe) => timeEffect.Entry is { } effect && PlayerEffects.Current is { } effects
        ? (int)Math.Round(recipe.Time * (1 - effects.GetEffectValue(effect)))
        : recipe.Time;

    public bool GotRecipe(int itemId) => GetRecipe(itemId) != null;

    public bool GotRecipe(ItemData item) => GetRecipe(item) != null;

    /// <summary>The first recipe whose first ingredient is the item.</summary>
    public ItemCraftData GetRecipeByComponent(int itemId) =>
        RecipeList.Find(recipe => recipe.Components.Count > 0 && recipe.Components[0].id == itemId && recipe.IsAvailableInBundle);

    /// <summary>Returns the new job, or null when the queue is full.</summary>
    [DataLocal]
    public EntityJob AddJob(int duration, int itemId, double count) => Enqueue(duration, itemId, count, true);

    public EntityJob AddJob(ItemCraftData recipe) => AddJob(recipe.Time, recipe.Item.id, recipe.Item.Count);

    public EntityJob AddJob(ItemData item) => RequireRecipe(item) is { } recipe ? AddJob(recipe) : null;

    public EntityJob AddJob(ItemData item, int count) => RequireRecipe(item) is { } recipe ? AddJob(recipe.Time, item.ID, count) : null;

    /// <summary>Adds a plain timer without a product. The enqueue events are not raised for it.</summary>
    public EntityJob AddJob(int duration) => Enqueue(duration, EntityProduction.NoItem, 0, false);

    public Queue<EntityJob> GetJobs() => jobs;

    public EntityJob GetCurrentJob() => jobs != null && jobs.TryPeek(out var job) ? job : null;

    public bool GotJob() => jobs is { Count: > 0 };

    /// <summary>Whether an item is being made now or is ready.</summary>
    public bool Holds(ItemData item) => GetCurrentJob()?.AsItem == item || Array.Exists(GetDrop(), product => product.AsItem == item);

    /// <summary>Whether it neither works nor holds a finished product.</summary>
    public bool IsFree => !GotJob() && !GotDrop();

    /// <summary>Raises no event and leaves the entity's state as it is.</summary>
    public void ClearJobs() => jobs?.Clear();

    /// <summary>Finishes the running job now. The others keep their spacing.</summary>
    public void DoCurrentJob()
    {
        if (GetCurrentJob() is { } job)
            ShiftJobs(Clocks.time - job.endingTime);
    }

    /// <summary>Moves all jobs earlier, at most by the time left of the running one. Returns false when no job runs.</summary>
    public bool SpeedUpSeconds(int seconds)
    {
        if (!GotJob())
            return false;
        ShiftJobs(-Math.Min(seconds, Timer));
        return true;
    }

    /// <summary>Pays gems to finish the running job. Returns false, without offering the bank, when the player has too few.</summary>
    public bool SpeedUp()
    {
        if (!GotJob() || !Entity.Player.Items().RemoveItem(Item.GemID, GamePricing.SpeedUpPrice(this), ViewObject))
            return false;
        DoCurrentJob();
        return true;
    }

    public override void OnInit()
    {
        base.OnInit();
        if (queueSlots <= queueSlotsBasic)
            queueSlots = Math.Min(queueSlotsBasic, queueSlotsMax);
        BonusDrop = new EntityDrop(Bonus.Data, Bonus.Count);
        foreach (var recipe in RecipeList)
            recipe.Init();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        foreach (var recipe in RecipeList)
            recipe.DeInit();
    }

    /// <summary>Finishes every job whose time has come, in order. One call makes up for any time away.</summary>
    public override void UpdateSecond(float seconds)
    {
        if (UseBonusTime && BonusActive && Clocks.time >= bonusTime)
            EndBonus();
        if (!GotJob())
            return;
        while (GetCurrentJob() is { } job && job.CheckJobDone())
            Finish(job);
        if (GetCurrentJob() is { } running)
        {
            OnProduceUpdate?.Invoke(this, running);
            return;
        }
        lastAddedJob = null;
        if (Entity != null && !Entity.IsDestroyed)
            Entity.StateReset(this);
    }

    public override void OnViewEnable(EntityView view)
    {
        if (GetCurrentJob() is { } job)
            RaiseBegin(job, true);
    }

    public override JsonObject Serialize()
    {
        if (IsFree && queueSlots <= queueSlotsBasic)
            return null;
        var data = new JsonObject();
        if (GotJob())
            data["jb"] = Write(jobs);
        if (GotDrop())
            data["dr"] = Write(drop);
        if (queueSlots > queueSlotsBasic)
            data["s"] = queueSlots;
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        lastAddedJob = null;
        jobs = [];
        if (data.TryGet("jb", out JsonArray savedJobs))
            foreach (JsonObject saved in savedJobs)
                jobs.Enqueue(lastAddedJob = new EntityJob(saved));
        if (data.TryGet("dr", out JsonArray savedDrop))
        {
            (drop ??= []).Clear();
            foreach (JsonObject saved in savedDrop)
                drop.Add(new EntityDrop(saved));
        }
        var slots = data.Get("s", queueSlotsBasic);
        queueSlots = slots < queueSlotsBasic ? queueSlotsBasic : Math.Min(slots, queueSlotsMax);
    }

    static JsonArray Write(IEnumerable<EntityProduction> productions)
    {
        var records = new JsonArray();
        foreach (var production in productions)
            records.Add(production.Serialize());
        return records;
    }

    ItemCraftData RequireRecipe(ItemData item)
    {
        var recipe = GetRecipe(item);
        if (recipe == null)
            EngineLog.Error($"Failed to add task: receipe for item \"{(item == null ? "null" : item.ObjectName)}\" not found for entity {Entry.ObjectName}");
        return recipe;
    }

    EntityJob Enqueue(int duration, int itemId, double count, bool announce)
    {
        jobs ??= [];
        if (IsFull)
        {
            EngineLog.Write($"Jobs queue for {Owner.ObjectName} is full!");
            return null;
        }
        var start = jobs.Count > 0 ? lastAddedJob.endingTime : Clocks.time;
        var job = lastAddedJob = new EntityJob(itemId, count, start + duration, duration);
        jobs.Enqueue(job);
        Entity.StateChange(this, EntityState.PRODUCE);
        if (announce)
        {
            OnProduceEnqueue?.Invoke(this, job);
            OnGlobalProduceEnqueue?.Invoke(this, job);
        }
        if (GetCurrentJob() == job)
            RaiseBegin(job, false);
        return job;
    }

    void ShiftJobs(long seconds)
    {
        foreach (var job in jobs)
            job.endingTime += seconds;
        UpdateSecond(0);
    }

    void Finish(EntityJob job)
    {
        if (job.ID >= 0)
        {
            if (queueSlotsMax == 0)
                drop?.Clear();
            (drop ??= []).Add(new EntityDrop(job));
        }
        jobs.Dequeue();
        if (UseBonusTime)
            OfferBonus();
        OnProduceFinish?.Invoke(this, job);
        OnGlobalProduceFinish?.Invoke(this, job);
        var next = GetCurrentJob();
        RaiseDropUpdate();
        // A handler may have finished or cleared the next job already.
        if (next != null && next == GetCurrentJob())
            RaiseBegin(next, true);
    }

    void OfferBonus()
    {
        BonusActive = true;
        bonusTime = Clocks.time + BonusTime;
        // Claiming counts the one shared record down.
        BonusDrop.Count = Bonus.Count;
        (drop ??= []).Add(BonusDrop);
    }

    void EndBonus()
    {
        BonusActive = false;
        if (drop is { Count: >= 2 })
            drop.Remove(BonusDrop);
        OnBonusEnd?.Invoke();
    }

    void RaiseBegin(EntityJob job, bool inQueue)
    {
        OnProduceBegin?.Invoke(this, job, inQueue);
        OnGlobalProduceBegin?.Invoke(this, job, inQueue);
    }
}
