namespace Vantor.Game;

/// <summary>
/// Lets items turn up by chance when the player collects a product or completes an order. Each row is rolled by itself, and only from
/// the level of its item on.
/// </summary>
public class CCChanceFinds : CustomComponent
{
    [Stored] Find[] finds = [];

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        ComponentJobQueueData.OnGlobalDropClaimed += OnProductClaimed;
        Tasks.OnGlobalQuestComplete += OnOrderCompleted;
    }

    public override void DeInit()
    {
        ComponentJobQueueData.OnGlobalDropClaimed -= OnProductClaimed;
        Tasks.OnGlobalQuestComplete -= OnOrderCompleted;
        base.DeInit();
    }

    void OnProductClaimed(ComponentJobQueueData queue, EntityDrop product)
    {
        foreach (var find in finds)
            if (find.producer == queue.Entity.EntityData.ID)
                Roll(find, queue.Entity.ViewGameObject);
    }

    void OnOrderCompleted(Tasks module, QuestInfo order)
    {
        foreach (var find in finds)
            if (find.orders >= 0 && find.orders == order.OwnerID)
                Roll(find, null);
    }

    static void Roll(Find find, SceneObject source)
    {
        if (Player.Current.level >= find.item.Entry.Level && (find.chance >= 1 || Dice.Value < find.chance))
            PlayerItems.Current.AddItem(find.item, 1, source, ProcessMethod.NoCheck);
    }

    public class Find
    {
        public ItemData.Reference item;

        [Description("from 0 to 1")]
        public float chance = 1;

        [Id(typeof(EntityDatabase)), Description("the entity type with whose products it comes")]
        public int producer = -1;

        [Id(typeof(TaskDatabase)), Description("the generator with whose completed orders it comes")]
        public int orders = -1;
    }
}
