namespace Vantor.Game;

/// <summary>The window of fields and houses: seeds for an empty field, the basket for a ripe one, the timer for what works.</summary>
public class UIProduceInterface : UIFeedBase
{
    public enum ProduceMode
    {
        Timer = 0,
        Collect = 1,
        BeginJob = 2,
    }

    /// <summary>After a drag the window moves on only to a producer this close to the middle of the view, or to the last one if the view stays.</summary>
    const float NextTargetReach = 10;

    /// <summary>If the view stays, the next producer stands so far from its lower and upper edge that the panel has room above it.</summary>
    const float LowerEdge = 0.05f, UpperEdge = 0.35f;

    [Stored, Category, Description("in these categories the timer covers all working producers")]
    int[] massSelectCategories = [];

    [Stored, Description("a drag serves no other field until it has reached the selected one")]
    bool startWithTargetEntityFarm = true;

    bool wasRefused;

    public ProduceMode produceMode { get; private set; }

    Vector3 PlaceOfWork => StaysAtWork ? target.Position : GameCamera.PointCamera();

    /// <summary>Makes the nearest target that meets the condition the main one. Returns false when there is none.</summary>
    public bool ShowNext(Func<EntityBase, bool> condition)
    {
        var others = new List<EntityBase>(Array.FindAll(targets, one => one != null && condition(one)));
        GameCamera.Instance.SortByDistance(others, PlaceOfWork);
        if (others is not [var next, ..] || next.GetData<ComponentMapObjectData>() is var place && (place == null || place.mapObject == null))
            return false;
        SwitchFirstTarget(next);
        if (SelectionHighlight.instance != null)
            SelectionHighlight.instance.ShowHighlight(place.mapObject);
        if (!StaysAtWork)
            GameCamera.Instance.Show(place.mapObject);
        ShowPanelAndItems();
        return true;
    }

    public bool FindNearestJobless(EntityBase entity) => IsNear(entity) && entity is EntityProducer producer && !producer.IsWorking() && !producer.IsReady();

    public bool FindNearestDropless(EntityBase entity) => IsNear(entity) && entity is EntityProducer producer && producer.IsReady();

    protected override void SetTargets(EntityBase entity)
    {
        if (entity is not EntityProducer { jobs: var queue } producer || queue == null)
            return;
        produceMode = producer.IsWorking() ? ProduceMode.Timer : producer.IsReady() ? ProduceMode.Collect : ProduceMode.BeginJob;
        var (category, isTimer) = (entity.EntityData.Category, produceMode == ProduceMode.Timer);
        if (isTimer && Array.IndexOf(massSelectCategories, category) < 0)
        {
            target = entity;
            return;
        }
        var others = entity.Controller.GetEntities<EntityProducer>(category);
        others.RemoveAll(other => other == entity || other.jobs == null || other.jobs.Settings.CollectorImage != queue.Settings.CollectorImage
            || (isTimer && !other.IsWorking()));
        if (isTimer)
            GameCamera.Instance.SortByDistance(others, entity.Position);
        targets = [entity, .. others];
    }

    protected override void SetUIInfo(ref FeedUIResult info)
    {
        if (produceMode == ProduceMode.BeginJob)
            OfferRecipes(info);
        else if (produceMode == ProduceMode.Collect)
            info.HarvestSprite = targetJob.Settings.CollectorImage;
        else
            (info.ProgressbarTargets, info.AutoMainTarget) = (targetJobs, false);
    }

    protected void OfferRecipes(FeedUIResult info)
    {
        if (targetJob != null && targetJob.RecipeList.Count > 0)
            info.Receipes = targetJob.RecipeList;
    }

    protected override bool DragHandle(SceneObject obj, int reciepeId)
    {
        var view = obj.Get<EntityView>();
        if (view == null || view.Entity is not EntityProducer producer || IsInCollectedItem(producer) || Array.IndexOf(targets, producer) < 0)
            return false;
        if (startWithTargetEntityFarm && target is EntityFarm && producer != target && !IsCollected)
            return false;
        var isServed = produceMode == ProduceMode.BeginJob ? TryStart(producer, reciepeId)
            : produceMode == ProduceMode.Collect && TryCollect(producer);
        if (!isServed)
            return false;
        HidePanelAndItems();
        AddInCollectedItem(producer);
        // The cell half hides the tapped producer, so a stroke easily passes beside it.
        if (ForgivesStrokes && produceMode == ProduceMode.Collect && target is EntityProducer tapped && TryCollect(tapped))
            AddInCollectedItem(tapped);
        return true;
    }

    protected override void OnRecipeDragEnd(int recipeID, bool isCanceled)
    {
        wasRefused = false;
        if (!IsInUse)
            return;
        ShowPanelAndItems();
        if (isCanceled || !IsCollected)
            return;
        if (startQueue != null)
        {
            StartQueueJobStart(recipeID);
            StartQueueClear();
            Close();
        }
        else if (produceMode == ProduceMode.Timer || !ShowNext(produceMode == ProduceMode.Collect ? FindNearestDropless : FindNearestJobless))
            Close();
    }

    bool IsNear(EntityBase entity) => Vector3.Distance(entity.Position, PlaceOfWork) <= NextTargetReach
        && !(StaysAtWork && GameCamera.Instance.GetVisibleObjectCameraPosition(entity.Position, entity.Size, out _,
            CoversMap.FindMargins() with { Y = LowerEdge, W = UpperEdge }));

    /// <summary>A full storage offers its upgrade once in a drag, not at every point of the way.</summary>
    bool TryCollect(EntityProducer producer)
    {
        if (!producer.IsReady() || (wasRefused && !Fits(producer.jobs)))
            return false;
        var isCollected = producer.TryCollect(null, false);
        wasRefused |= !isCollected && IsInUse;
        return isCollected;
    }

    bool TryStart(EntityProducer producer, int itemId)
    {
        // The entity's own recipe is the one that upgrades and boosters have changed.
        if (!producer.IsIdle() || producer.NeedsRepair || producer.jobs.GetRecipe(itemId) is not { } recipe)
            return false;
        if (producer.CanStart(recipe))
            producer.StartJob(recipe, false);
        else
            StartQueueAdd(producer, recipe.Item.Icon);
        return true;
    }
}
