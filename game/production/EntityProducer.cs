namespace Vantor.Game;

/// <summary>
/// An entity that turns items into other items over time. It decides when a job may start, pays for it and collects the products; the
/// jobs and products themselves belong to its job queue.
/// </summary>
public class EntityProducer : EntityBase, IEntityProducer
{
    public enum ExtraDropMode
    {
        Item = 0,
        Task = 1,
    }

    const float BusinessDropDelay = 0.4f;

    /// <summary>The collect goes on when at least one handler returns true, or when there is none.</summary>
    public static event Func<EntityProducer, bool> OnTryCollect;

    public static event Action<EntityProducer> OnReady, OnCollect, OnIdle, OnStart, OnBonusEnd;

    [Description("whether ExtraDropData is the id of an item or of a task generator")]
    public ExtraDropMode Mode = ExtraDropMode.Task;

    [Description("what a collect may give besides the product; -1 for nothing")]
    public int ExtraDropData = -1;

    [Description("the chance of the extra drop at each collect, from 0 to 1")]
    public float ExtraDropChance = 1;

    /// <summary>Raised after this producer has added a job.</summary>
    public virtual event Action OnStartJob;

    public ComponentJobQueueData jobs { get; set; }
    public ComponentMapObjectData Map { get; private set; }
    public IRepairData RepairableData { get; private set; }

    public bool NeedsRepair => RepairableData is { IsRepairable: true, IsRepaired: false };

    public override void Init()
    {
        base.Init();
        jobs = GetData<ComponentJobQueueData>();
        Map = GetData<ComponentMapObjectData>();
        RepairableData = GetData<IRepairData>();
        if (jobs == null)
            return;
        if (jobs.UseBonusTime)
            jobs.OnBonusEnd += OnBonusEndInvoke;
        jobs.OnProduceBegin += OnJobBegin;
        jobs.OnProduceFinish += OnJobFinish;
    }

    public override void Deinit()
    {
        base.Deinit();
        if (jobs == null)
            return;
        jobs.OnBonusEnd -= OnBonusEndInvoke;
        jobs.OnProduceBegin -= OnJobBegin;
        jobs.OnProduceFinish -= OnJobFinish;
    }

    public bool IsReady() => jobs != null && jobs.GotDrop();

    public bool IsWorking() => jobs != null && jobs.GotJob();

    public virtual bool IsIdle() => !IsWorking() && !IsReady();

    public virtual bool DropIsFull() => IsReady() && (jobs.jobs?.Count ?? 0) + jobs.drop.Count >= jobs.queueSlots;

    public EntityDrop[] GetDrop() => jobs == null ? [] : jobs.GetDrop();

    public virtual bool CanStart(ItemCraftData recipe) => recipe != null && Player.Items().CanRemoveItems(recipe.Components) && !NeedsRepair;

    public virtual int GetRecipeTime(ItemCraftData recipe) => jobs.GetRecipeTime(recipe);

    public virtual bool RemoveComponents(ItemCraftData recipe) => Player.Items().RemoveItems(recipe.Components, ViewGameObject);

    /// <summary>
    /// Returns true when the job was added now. When ingredients are missing, it offers to buy them and returns false; the job is added
    /// if the player accepts.
    /// </summary>
    public virtual bool StartJob(ItemCraftData recipe, bool ignoreComponents)
    {
        if (jobs == null)
            return false;
        if (recipe == null)
        {
            EngineLog.Error($"Recipe is null for {EntityData}");
            return false;
        }
        if (jobs.IsFull)
            return false;
        var time = GetRecipeTime(recipe);
        if (!ignoreComponents && !RemoveComponents(recipe))
        {
            Payment.Pay(recipe.Components, () => AddPaidJob(time, recipe), null, ViewGameObject, true, DisplayType.Normal, EntityData.Settings.PaymentTag);
            return false;
        }
        AddJob(time, recipe);
        return true;
    }

    public virtual bool StartJob(ItemData item)
    {
        if (item != null)
            return jobs != null && StartJob(item.GetRecipe(jobs), false);
        EngineLog.Error("Item does not exists");
        return false;
    }

    /// <summary>Starts the first recipe if the player can pay for it.</summary>
    public bool StartJob() => jobs != null && jobs.RecipeList is [var first, ..] && CanStart(first) && StartJob(first, false);

    /// <summary>Adds a job that has been paid for.</summary>
    public void AddJob(int recipeTime, ItemCraftData recipe)
    {
        if (IsDestroyed)
            return;
        Pump();
        if (jobs.AddJob(recipeTime, recipe.Item.id, recipe.Item.Count) != null)
            OnStartJob?.Invoke();
    }

    public virtual bool TryCollect(EntityDrop drop, bool one)
    {
        if (!IsReady() || !OnTryCollect.Execute(this, ExGenericDelegates.FuncMode.Any, true))
            return false;
        PlayerItems.EffectStack gains;
        PlayerItems.EffectDelayBegin();
        try
        {
            if (!TryClaimDrop(drop, one))
                return false;
            GrantExtraDrop(this, Mode, ExtraDropData, ExtraDropChance);
        }
        finally
        {
            gains = PlayerItems.EffectDelayEnd();
        }
        if (this is EntityBusiness)
            Controller.StartCoroutine(WaitAndDrop(gains));
        else
            ShowGains(gains, false);
        Pump();
        OnCollectInvoke();
        OnIdleInvoke();
        return true;
    }

    public virtual bool TryClaimDrop(EntityDrop drop, bool one) => drop != null
        ? jobs.ClaimDrop(drop, one, DisplayType.Drop, true, true, ProcessMethod.Reject)
        : jobs.ClaimDropAll(true, null, DisplayType.Drop, ProcessMethod.Reject);

    public virtual IEnumerator WaitAndDrop(PlayerItems.EffectStack stack)
    {
        yield return Yield.Seconds(BusinessDropDelay);
        ShowGains(stack, true);
    }

    public override void OnViewEnable()
    {
        base.OnViewEnable();
        if (IsReady())
            OnReadyInvoke();
        if (IsIdle())
            OnIdleInvoke();
    }

    /// <summary>Gives what a collect may bring besides the product.</summary>
    internal static void GrantExtraDrop(EntityBase source, ExtraDropMode mode, int id, float chance)
    {
        if (Dice.Value > chance)
            return;
        var items = source.Player.Items();
        if (mode == ExtraDropMode.Item && ItemDatabase.Get(id) != null)
            items.AddItem(id, 1, source.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Drop);
        // The order is only drawn, not registered, because nobody would ever complete it.
        else if (mode == ExtraDropMode.Task && TaskDatabase.Get(id) is var generator && generator != null && generator.Generate() is { } order)
            foreach (var item in (Item[])[.. order.Tasks.ToItems(), .. order.Rewards.ToItems()])
                items.AddItem(item, source.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Drop);
    }

    protected void OnIdleInvoke() => OnIdle?.Invoke(this);
    protected void OnStartInvoke() => OnStart?.Invoke(this);
    protected void OnReadyInvoke() => OnReady?.Invoke(this);
    protected void OnCollectInvoke() => OnCollect?.Invoke(this);

    void OnBonusEndInvoke() => OnBonusEnd?.Invoke(this);
    void OnJobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue) => OnStartInvoke();
    void OnJobFinish(ComponentJobQueueData queue, EntityJob job) => OnReadyInvoke();

    /// <summary>The building may have gone, or its queue may have filled, while the player was asked about missing goods.</summary>
    void AddPaidJob(int time, ItemCraftData recipe)
    {
        if (IsDestroyed || jobs.IsFull)
            PlayerItems.Current.AddItems(recipe.Components, null, ProcessMethod.NoCheck);
        else
            AddJob(time, recipe);
    }

    void Pump()
    {
        if (Map != null)
            Map.Pump();
    }

    /// <summary>Lets the gains fly from the place of the building's bubbles, or from the bubble that shows their icon.</summary>
    void ShowGains(PlayerItems.EffectStack gains, bool fromIcons)
    {
        var node = IsDestroyed ? null : BubbleNode;
        if (node != null)
        {
            var icons = fromIcons ? node.SceneObject.GetAllBelow<BubbleIcon>() : null;
            foreach (var gain in gains)
            {
                var icon = icons?.Find(shown => gain.Data != null && shown.GetSprite() == gain.Data.Icon);
                gain.Object = icon != null ? icon.SceneObject : node.SceneObject;
            }
        }
        PlayerItems.EffectDelayExecute(gains);
    }
}
