namespace Vantor.Game;

/// <summary>A producer with one recipe. What a finished job brings is drawn from a generator.</summary>
public class EntityMine : EntityProducer
{
    [Stored, Description("its rewards replace the product of the recipe")]
    TaskData dropGenerator;

    public event Action<EntityMine> OnRepaired;

    public bool IsRepaired => GetData<ComponentRepairableData>() is { IsRepaired: true };
    public ItemCraftData MineInfo => jobs.RecipeList[0];

    public List<ItemData> PossibleProducts => dropGenerator.RewardList.GetItems();

    public override void Init()
    {
        // The products must be replaced before the base class announces them.
        GetData<ComponentJobQueueData>().OnProduceFinish += DrawProducts;
        if (!IsRepaired)
            ComponentRepairable.OnRepaired += OnEntityRepaired;
        base.Init();
    }

    public override void Deinit()
    {
        base.Deinit();
        jobs.OnProduceFinish -= DrawProducts;
        ComponentRepairable.OnRepaired -= OnEntityRepaired;
    }

    public new bool StartJob() => StartJob(MineInfo, false);

    /// <summary>Refuses while products wait, because the next ones would replace them.</summary>
    public override bool StartJob(ItemCraftData recipe, bool ignoreComponents) => IsIdle() && base.StartJob(recipe, ignoreComponents);

    void DrawProducts(ComponentJobQueueData queue, EntityJob job)
    {
        List<Item> rewards = dropGenerator.Generate() is { } order ? [.. order.Rewards] : [];
        queue.SetDrop(rewards.ConvertAll(static item => new EntityDrop(item.Data, (int)item.Count)));
    }

    void OnEntityRepaired(EntityBase entity)
    {
        if (entity != this)
            return;
        ComponentRepairable.OnRepaired -= OnEntityRepaired;
        OnRepaired?.Invoke(this);
    }
}
