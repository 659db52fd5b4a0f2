namespace Vantor.Game;

/// <summary>The window of a yard. One drag of the feed serves all hungry animals, and one drag of the basket collects from all ready ones.</summary>
public class UIFeedAnimalInterface : UIFeedBase
{
    [Stored, Description("how the feed is shown to leave the barn")]
    DisplayType feedItemDrop = DisplayType.Normal;

    bool wasRefused, hasServed;

    /// <summary>Whether an animal held a product at the last redraw.</summary>
    public bool basketActive { get; private set; } = true;

    /// <summary>Whether an animal was hungry at the last redraw.</summary>
    public bool foodActive { get; private set; } = true;

    public override bool ClosesWithTimer => true;

    public override void OnOpen()
    {
        hasServed = false;
        base.OnOpen();
    }

    public void SetDropAndReciept(ref FeedUIResult info, bool gotFree, bool gotDrops)
    {
        info.HarvestActive = basketActive = gotDrops;
        info.RecipesActive = foodActive = gotFree;
        info.HarvestSprite = targetJob.Settings.CollectorImage;
        info.Receipes = targetJob.RecipeList;
    }

    /// <summary>Serves one animal with the product's feed, or with the basket when the id is negative. Returns whether it was served.</summary>
    public bool OnRecieptEnter(int id, EntityBase entity)
    {
        if (IsInCollectedItem(entity))
            return false;
        if (id < 0)
            return OnBasketEnter(entity);
        var queue = entity.GetData<ComponentJobQueueData>();
        if (!queue.IsFree)
            return false;
        AddInCollectedItem(entity);
        if (queue.GetRecipe(id) is not { } recipe)
        {
            EngineLog.Error("Can't find recipe for item with it " + id);
            return false;
        }
        if (PlayerItems.Current.RemoveItems(recipe.Components, entity.ViewGameObject, feedItemDrop))
            AddJob(recipe, entity);
        else
            StartQueueAdd(entity, recipe.Components[0].Icon);
        return true;
    }

    /// <summary>When the products do not fit, the storage offers its upgrade, once in a drag.</summary>
    public bool OnBasketEnter(EntityBase entity)
    {
        var queue = entity.GetData<ComponentJobQueueData>();
        if (!queue.GotDrop() || (wasRefused && !Fits(queue)))
            return false;
        var isClaimed = Take(queue);
        if (isClaimed)
            AddInCollectedItem(entity);
        wasRefused |= !isClaimed && IsInUse;
        return isClaimed;
    }

    /// <summary>Takes what all animals of the yard have ready, as far as it fits.</summary>
    protected override bool CollectByTap(EntityBase entity)
    {
        var isAnyTaken = false;
        if (YardOf(entity) is { } yard)
            foreach (var animal in yard.Units)
                isAnyTaken |= animal.jobs.GotDrop() && Fits(animal.jobs) && Take(animal.jobs);
        return isAnyTaken;
    }

    protected override void SetTargets(EntityBase entity)
    {
        var yard = YardOf(entity);
        if (yard == null)
            base.SetTargets(entity);
        else if (yard.Units.Count > 0)
            targets = [.. yard.Units];
        else
            GUIController.ShowShop(yard.UnitType);
    }

    protected override void SetUIInfo(ref FeedUIResult info)
    {
        var gotDrops = Array.Exists(targetJobs, static queue => queue.GotDrop());
        var gotFree = Array.Exists(targetJobs, static queue => queue.IsFree);
        var isWorking = Array.Exists(targetJobs, static queue => !queue.GotDrop() && queue.GotJob());
        info.ShowRecipeComponent = 1;
        SetDropAndReciept(ref info, gotFree, gotDrops);
        // Whoever has just served some animals has not asked for their timer: its gem buttons would come up under the hand.
        info.ProgressbarTargets = isWorking && (!StaysAtWork || !hasServed || GUIManager.IsWindowOpened<UIProgressInterface>()) ? targetJobs : null;
        info.AutoClose = !gotFree && !gotDrops;
    }

    protected override bool DragHandle(SceneObject obj, int reciepeId)
    {
        var view = obj.Get<EntityView>();
        if (target == null || view == null || view.Entity == null || view.Entity.EntityData.Category != target.EntityData.Category)
            return false;
        // All animals share one category, and a stroke for the hens may well cross the pasture.
        if (reciepeId >= 0 && view.Entity.GetData<ComponentJobQueueData>().GetRecipe(reciepeId) == null)
            return false;
        if (OnRecieptEnter(reciepeId, view.Entity))
            HidePanelAndItems();
        // Animals stand so close that one often hides another.
        return !ForgivesStrokes;
    }

    protected override void OnRecipeDragEnd(int recipeID, bool isCanceled)
    {
        // Serving redraws the window at once.
        hasServed |= !isCanceled;
        if (ForgivesStrokes && !isCanceled && !IsCollected && IsInUse && YardUnderPointer() is { } yard)
            ServeNearest(yard, recipeID);
        wasRefused = false;
        CollectedItem.Clear();
        if (!IsInUse)
            return;
        ShowPanelAndItems();
        if (startQueue != null)
        {
            StartQueueJobStart(recipeID);
            StartQueueClear();
        }
        if (!isCanceled)
            Refresh();
    }

    protected override void OnProduceBegin(ComponentJobQueueData data, EntityJob job, bool inQueue) => Refresh();

    protected override void OnProduceEnd(ComponentJobQueueData data, EntityJob job) => Refresh();

    static bool Take(ComponentJobQueueData queue) => queue.ClaimDropAll(true, null, DisplayType.Normal, ProcessMethod.Reject);

    internal static EntityYard YardOf(EntityBase entity) => entity is EntityAnimal animal ? animal.Yard : entity as EntityYard;

    /// <summary>The feed that was taken at one yard also serves others of its kind. The one that is seen there comes first.</summary>
    EntityYard YardUnderPointer()
    {
        var own = YardOf(target);
        foreach (var seen in Map.GetScreenPointObjects())
            if (own != null && seen.GetAbove<EntityView>() is var view && view != null && YardOf(view.Entity) is { } yard && yard.UnitType == own.UnitType)
                return yard;
        return null;
    }

    /// <summary>What is dropped beside the animals is for the nearest one that can use it.</summary>
    void ServeNearest(EntityYard yard, int recipeID)
    {
        List<EntityBase> animals = [.. yard.Units];
        GameCamera.Instance.SortByDistance(animals, GameCamera.PointMouse());
        animals.Exists(animal => !IsInUse || OnRecieptEnter(recipeID, animal));
    }

    void Refresh()
    {
        if (!IsInUse || IsDragging)
            return;
        if (StaysAtWork && Array.TrueForAll(targetJobs, static queue => queue.GotJob() && !queue.GotDrop()))
            Close();
        else
            Init(target);
    }
}
