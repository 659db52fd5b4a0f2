/*
 * Rolls for the item whenever the static EntityProducer.OnCollect event fires, from OnQuestBegin,
 * which subscribes, until Unsubscribe. Progress is not stored but read from the player's items, so
 * OnStart can complete the quest at once. A winning roll adds one unit, reports progress and
 * completes the quest when the amount is reached.
 */
namespace Vantor.Game;

/// <summary>The objective to hold some of an item that turns up by chance, while the quest runs, when the player collects from a producer.</summary>
public class QuestLogicGetRandomDrop : QuestLogic
{
    public Item ItemToGet = new();

    [Description("the chance at each collect, from 0 to 1")]
    public float DropChance = 0.01f;

    /// <summary>How many the player holds now.</summary>
    public double GetProgress() => PlayerItems.Current.ItemCount(ItemToGet.id);

    public override void Show()
    {
        var producers = PlayerEntities.Current.GetEntities<EntityProducer>();
        var nearest = GameCamera.Instance.FindNearest(producers, static producer => producer.IsReady());
        // With none ready, the nearest producer in whatever state will do.
        if (nearest == null)
            nearest = GameCamera.Instance.FindNearest(producers);
        if (nearest != null)
            GameCamera.Instance.ShowObject(nearest, Root, true, Vector3.Zero, true);
    }

    protected override void OnStart()
    {
        if (GetProgress() >= ItemToGet.Count)
            Complete();
    }

    protected override void OnQuestBegin()
    {
        // Removing first keeps a single subscription if this runs twice; otherwise one collect
        // would roll twice.
        EntityProducer.OnCollect -= OnCollect;
        EntityProducer.OnCollect += OnCollect;
    }

    protected override void Unsubscribe()
    {
        EntityProducer.OnCollect -= OnCollect;
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, $"{"QuestGetRandomDrop".Localize()}: {ItemToGet.Data.ObjectName.Localize()}",
        "QuestGetRandomDrop_hint".Localize(), ItemToGet.Icon, GetProgress(), ItemToGet.Count);

    void OnCollect(EntityProducer producer)
    {
        // Read before the item is added, so progress + 1 is the new amount: with Count 5 and 4
        // held, a hit completes the quest.
        var progress = GetProgress();
        if (progress >= ItemToGet.Count || Dice.Value > DropChance)
            return;
        PlayerItems.Current.AddItem(ItemToGet.id, 1, null, ProcessMethod.NoCheck, DisplayType.Normal);
        RaiseProgressUpdate();
        if (progress + 1 >= ItemToGet.Count)
            Complete();
    }
}
