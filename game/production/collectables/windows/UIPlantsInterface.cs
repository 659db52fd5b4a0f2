/*
 * Serves plants by dragging an item or the basket over them. SetTargets gathers the plants and
 * SetUIInfo chooses what to offer; DragHandle then sends each touched plant to UseItem or, for a
 * negative id, to Harvest. Plants whose item is lacking are queued, and OnRecipeDragEnd asks for
 * one payment for them all. lastCollect and lastCollectList keep a plant from being harvested
 * again while the pointer rests on it.
 */
namespace Vantor.Game;

/// <summary>The window of trees and bushes: the basket for a ripe one, the tool and the fertiliser for a dead one, else the timer.</summary>
public class UIPlantsInterface : UICollectableInterface
{
    /// <summary>The same drag harvests a plant again once the pointer has been away from it for this long.</summary>
    const float HarvestPauseSeconds = 0.5f;

    [Description("the names of the categories whose plants one drag may serve; left out, the plants of the tapped type")]
    public string[] PossibleTargets = [];

    [Stored, Description("the item that revives a dead plant")]
    ItemData.Reference fertilizeBonus;

    [Stored, Sound] string fertilizeSound = "";

    [Stored, Description("a name in content/effects")]
    string fertilizeEffect = "";

    /// <summary>
    /// Plants that Harvest refuses for now. An entry goes when the pause after leaving the plant is
    /// over, or when the drag ends.
    /// </summary>
    readonly List<EntityCollectable> lastCollectList = [];
    EntityCollectable lastCollect;

    /// <summary>The tags of the tapped plant's fruit. The basket takes only fruit that has one of them.</summary>
    int itemGroup;

    /// <summary>The id of the fertiliser, or -1.</summary>
    public int fertilize => useFertilizer ? fertilizeBonus.ID : -1;

    public bool useFertilizer => fertilizeBonus.Entry != null;

    public override void OnOpen()
    {
        base.OnOpen();
        ForgetHarvested();
    }

    /// <summary>The target whose view is this object, or null.</summary>
    public EntityCollectable CheckPlantTargets(SceneObject obj) => Array.Find(targets, one => one != null && one.ViewGameObject == obj) as EntityCollectable;

    protected override void SetTargets(EntityBase entity)
    {
        // Without categories, the plants that share the tapped one's EntityData. The tapped plant
        // may be among them; the inherited SetTargets puts it first and drops the repeat.
        List<EntityBase> plants = PossibleTargets.Length == 0 ? [.. entity.Controller.GetEntities(entity.EntityData)] : [];
        foreach (var category in PossibleTargets)
            plants.AddRange(entity.Controller.GetEntities(one => one.EntityData.Settings.Name == category));
        SetTargets(entity, plants);
    }

    protected override void SetUIInfo(ref FeedUIResult info)
    {
        if (target is not EntityPlant plant)
            return;
        // Without fruit the mask is 0, which no product can match in Harvest.
        itemGroup = plant.Fruit == null ? 0 : plant.Fruit.TagMask;
        info.HideHighLevelItems = false;
        var missing = new List<Item>();
        if (plant.IsDead)
            OfferTools(plant, info, missing);
        else if (plant.GotDrop())
            info.HarvestSprite = plant.jobs.Settings.CollectorImage;
        else
            info.ProgressbarTargets = [plant.jobs];
        RaisePriceUpdate(missing);
    }

    protected override bool DragHandle(SceneObject obj, int reciepeId)
    {
        var plant = CheckPlantTargets(obj);
        // Going straight from one plant to another, or to an object that is no target, also counts
        // as leaving the first.
        if (lastCollect != null && plant != lastCollect)
            DragHandleEmpty();
        return plant != null && (reciepeId >= 0 ? UseItem(plant, reciepeId) : Harvest(plant, obj.Get<ITableItem>()));
    }

    protected override void DragHandleEmpty()
    {
        // The plant is held in a local, as lastCollect is cleared before the delayed call runs.
        // Coming back within the pause is still refused.
        if (lastCollect is { } left)
            Delay.CallIn(() => lastCollectList.Remove(left), HarvestPauseSeconds);
        lastCollect = null;
    }

    /// <summary>
    /// Fertiliser let go before anything was served can still go to the main target, if that is
    /// near the hand and no dead target lies under the pointer. This comes before the payment, so
    /// that a plant it queues is paid for in the same step.
    /// </summary>
    protected override void OnRecipeDragEnd(int recipeID, bool isCanceled)
    {
        // The plant may stand unseen behind a house.
        if (ForgivesStrokes && !isCanceled && !IsCollected && recipeID >= 0 && recipeID == fertilize && IsInUse && target is EntityCollectable { ViewObject: not null } near
            && PlayerHand.IsNear(near.ViewObjectTransform) && !IsOnItsWayOut(ExCamera.MouseRay(GameCamera.Camera), recipeID)
            && !Array.Exists(Map.GetScreenPointObjects(), other => CheckPlantTargets(other) is EntityPlant { IsDead: true }))
            UseItem(near, recipeID);
        // The item dragged decides what a paid plant gets: Revive for the fertiliser, a collect
        // for a tool.
        if (recipeID == fertilize)
            PayForQueue(_ => new Item(recipeID, 1), Revive);
        else
            PayForQueue(plant => new Item(recipeID == multitool ? recipeID : plant.ItemRequiredID, 1), CollectPaid);
        base.OnRecipeDragEnd(recipeID, isCanceled);
        ForgetHarvested();
        if (!IsInUse)
            return;
        ShowPanelAndItems();
        // For a plant that grows, the redraw closes the window and shows the timer.
        if (target == null || target.IsTemporary)
            Close();
        else
            UpdateUI();
    }

    void OfferTools(EntityPlant plant, FeedUIResult info, List<Item> missing)
    {
        info.Receipes = plant.ItemRequired == null ? [] : [new ItemCraftData(plant.ItemRequired)];
        // The pattern matches only if a tool is offered; a plant that needs none adds nothing to
        // the missing items.
        if (info.Receipes is [var tool] && Lacks(tool.Item.id))
            missing.Add(tool.Item);
        if (useFertilizer)
            AddBonus(info, fertilize, missing);
        if (useMultitool)
            AddBonus(info, multitool, missing);
    }

    bool UseItem(EntityCollectable plant, int itemId)
    {
        if (!IsInTurn(plant) || !plant.IsCollectable || plant.IsTemporary || IsInCollectedItem(plant)
            || (itemId != plant.ItemRequiredID && itemId != fertilize && itemId != multitool))
            return false;
        // Marked before the outcome is known, so a plant that only gets queued is not tried again
        // in this drag.
        AddInCollectedItem(plant);
        var item = Item.Get(itemId);
        // The fertiliser is taken from the stock first, and the plant revives only if that worked.
        // For a tool, only RequiredItemError leads to the queue; other failures ask for no
        // payment.
        var isServed = itemId == fertilize
            ? PlayerItems.Current.RemoveItem(itemId, 1, plant.ViewGameObject) && Revive(plant)
            : plant.Collect(false, item) != CollectResult.RequiredItemError;
        if (!isServed)
            Queue(plant, item);
        return true;
    }

    bool Revive(EntityCollectable plant)
    {
        plant.SetLives(plant.LivesMax);
        Sound.Play(fertilizeSound, plant.Position);
        Effects.Play(plant.Position, fertilizeEffect);
        // PayForQueue gives the price back on false, so true here means that the fertiliser is
        // spent.
        return true;
    }

    bool Harvest(EntityCollectable plant, ITableItem shelfItem)
    {
        if (lastCollectList.Contains(plant))
            return false;
        var queue = plant.GetData<ComponentJobQueueData>();
        // A touched object that holds a drop of its own comes first; otherwise the first drop of
        // the plant's queue is judged.
        var product = shelfItem?.Drop ?? (queue.GotDrop() ? queue.drop[0] : null);
        // One shared tag is enough: with itemGroup 6, a product with mask 4 passes and one with
        // mask 1 does not.
        if (product == null || product.AsItem == null || (product.AsItem.TagMask & itemGroup) <= 0)
            return false;
        lastCollect = plant;
        // Entered before the claim, so a claim that fails also has to wait until the pointer has
        // left.
        lastCollectList.Add(plant);
        AddInCollectedItem(plant);
        return shelfItem?.Drop != null ? shelfItem.TryClaim() : queue.ClaimDrop(!plant.CollectAllAtOnce);
    }

    void ForgetHarvested()
    {
        lastCollect = null;
        lastCollectList.Clear();
    }
}
