/*
 * Counts started jobs whose product is Item, whichever building they run in. Listen subscribes to
 * the global job event, and JobQueued advances the count that the base class keeps. Beside that,
 * the class maintains IsProgressReady, which tells whether the player could start such a job now.
 * UpdateReady works it out anew when a needed component changes in number or the missing producer
 * is built.
 */
using System.Linq;

namespace Vantor.Game;

/// <summary>The objective to start a number of jobs that make one item, in any building.</summary>
public class QuestLogicUseRecipe : QuestLogicCounted
{
    [Description("the product of the recipe")]
    public ItemData Item;

    [Description("the number of jobs")]
    public int Count;

    [Description("what is being made already when it begins, or is ready, counts, too")]
    public bool CountsBegun;

    /// <summary>
    /// Null while no producer is known for the item; the stage is then never marked as ready.
    /// </summary>
    List<Item> recipeComponents;
    bool gotProducer;

    protected override int Goal => Count;

    EntityData Producer => ComponentJobQueue.GetProducerGlobal(Item.ID);

    public override void Show()
    {
        var producer = Producer;
        if (producer == null)
            ItemGuide.Tell("QuestProducerNotFound".Localize());
        else if (PlayerEntities.Current.GetEntity(producer) == null)
            ExItems.RequestShop(producer);
        else
        {
            // Among several producers, the one with the fewest seconds until it can be used is
            // shown.
            var soonest = PlayerEntities.Current.GetEntities<EntityBase>(producer).MinBy(ExItems.SecondsTillUse);
            GameCamera.Instance.ShowObject(Root, soonest);
            ItemGuide.ExplainPlace(Item, soonest);
        }
    }

    public override string GetObjectivesCorrect() => Item == null ? "the goal names no item" : null;

    protected override string Autoname() => "Use Recipe: " + (Item == null ? "null" : Item.ObjectName);

    protected override void OnStart()
    {
        // Each producer that holds the item counts once, and Count caps the sum. With Count 5,
        // Progress 1 and three such buildings, known is 3 and Advance adds 2; seven buildings
        // would give 5. Progress is never lowered here, and base.OnStart runs only when there is
        // nothing to add.
        var begun = CountsBegun ? PlayerEntities.Current.GetEntities<EntityBase>(Producer).Count(one => one.GetData<ComponentJobQueueData>().Holds(Item)) : 0;
        if (Math.Min(begun, Count) is var known && known > Progress)
            Advance(known - Progress);
        else
            base.OnStart();
    }

    protected override void Listen()
    {
        var producer = Producer;
        recipeComponents = producer == null ? null : producer.GetRecipe(Item.ID).Components;
        // An unknown producer is treated as owned, since there is no building to wait for. The
        // null components still keep the stage from being ready.
        gotProducer = producer == null || PlayerEntities.Current.GetEntity(producer) != null;
        if (!gotProducer)
            EntityBuilder.OnGlobalBuilt += EntityBuilt;
        ComponentJobQueueData.OnGlobalProduceEnqueue += JobQueued;
        if (recipeComponents != null)
            PlayerItems.OnGlobalItemsUpdate += ItemsChanged;
        UpdateReady();
    }

    /// <summary>
    /// Some of these handlers may not be attached, because Listen adds two of them only on a
    /// condition and EntityBuilt removes itself. Removing them again has no effect.
    /// </summary>
    protected override void StopListening()
    {
        EntityBuilder.OnGlobalBuilt -= EntityBuilt;
        ComponentJobQueueData.OnGlobalProduceEnqueue -= JobQueued;
        PlayerItems.OnGlobalItemsUpdate -= ItemsChanged;
    }

    protected override QuestActions.Objective GetObjectivesInfo() =>
        new(this, $"{"QuestUseRecipe".Localize()}: {Item.ObjectName.CapitalLocalize()}", ItemGuide.GetHint(Item), Item.Icon, Progress, Count);

    /// <summary>
    /// Needs a known recipe, an owned producer, all components in stock and the item's level.
    /// </summary>
    void UpdateReady() => IsProgressReady = recipeComponents != null && gotProducer && PlayerItems.Current.CanRemoveItems(recipeComponents)
        && Player.Current.level >= Item.Level;

    void EntityBuilt(EntityBase entity, bool isRewarded)
    {
        if (entity.EntityData != Producer)
            return;
        gotProducer = true;
        // One building is enough, so later ones need no check.
        EntityBuilder.OnGlobalBuilt -= EntityBuilt;
        UpdateReady();
    }

    void ItemsChanged(int id, double change, SceneObject source)
    {
        // Other items change often and cannot alter the result, so only a component of the recipe
        // triggers the check.
        foreach (var component in recipeComponents ?? [])
            if (component.id == id)
                UpdateReady();
    }

    void JobQueued(ComponentJobQueueData queue, EntityJob job)
    {
        if (job.AsItem == Item)
            Advance();
    }
}
