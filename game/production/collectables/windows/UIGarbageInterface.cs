namespace Vantor.Game;

/// <summary>The window of obstacles. It offers the tool of the tapped one, which the player drags over it and others of its kind, or rubs them with.</summary>
public class UIGarbageInterface : UICollectableInterface
{
    const float BlockedMessageSeconds = 2.5f;

    [Description("it opens only once QuestRequired has begun")]
    public bool IsQuestRequired;

    [Description("the quest that must have begun when IsQuestRequired is set")] public QuestData.Reference QuestRequired;
    public StringLocale OnBlockedMessage = new();

    [Category, Description("the categories whose objects one drag may clear")]
    public int[] PossibleTargets = [];

    /// <summary>What the drag has rubbed so far.</summary>
    readonly List<SwipeCleanTarget> rubbed = [];

    /// <summary>Whether the main target is cleared by rubbing it.</summary>
    public bool UseSwapCleane => target != null && target.GetViewComponent<SwipeCleanTarget>() != null;

    public override bool Open(EntityBase entity)
    {
        if (!IsQuestRequired || QuestManager.Current.IsPlayingOrComplete(QuestRequired.Entry))
            return base.Open(entity);
        SoaringText.Show(OnBlockedMessage.Text, BlockedMessageSeconds);
        return false;
    }

    public override void OnClose()
    {
        StopRubbing();
        base.OnClose();
    }

    /// <summary>The target whose view is this object, if the item can clear it now and this drag has not served it yet; else null.</summary>
    public EntityCollectable CheckGarbage(SceneObject obj, int itemID)
    {
        foreach (var one in targets ?? [])
            if (one is EntityCollectable { IsDestroyed: false } garbage && garbage.ViewObject != null && garbage.ViewGameObject == obj
                && !IsInCollectedItem(garbage) && garbage.IsCollectable
                && (itemID == (garbage.ItemRequired == null ? -1 : garbage.ItemRequiredID) || (useMultitool && itemID == multitool)))
                return garbage;
        return null;
    }

    /// <summary>Collects the object when it has been rubbed enough, and then returns true.</summary>
    public bool CheckClean(SwipeCleanTarget cleanTarget, int recipeID)
    {
        if (cleanTarget == null || !cleanTarget.checkClean())
            return false;
        if (CheckGarbage(cleanTarget.SceneObject, recipeID) is { } garbage)
        {
            AddInCollectedItem(garbage);
            garbage.Collect(false, Item.Get(recipeID));
        }
        return true;
    }

    protected override void SetTargets(EntityBase entity)
    {
        var others = new List<EntityBase>();
        if (entity is EntityCollectable { ItemRequired: not null })
            foreach (var category in PossibleTargets)
                others.AddRange(entity.Controller.GetEntities(category));
        if (ForgivesStrokes)
            others.RemoveAll(other => other.EntityData != entity.EntityData);
        SetTargets(entity, others);
    }

    protected override void SetUIInfo(ref FeedUIResult info)
    {
        if (target is not EntityCollectable garbage)
            return;
        var missing = new List<Item>();
        info.HideHighLevelItems = false;
        if (garbage is EntityPlant { IsCollectable: false })
            info.ProgressbarTargets = [targetJob];
        else if (garbage.ItemRequired == null)
            info.HarvestSprite = garbage.FreeItemIcon;
        else
            OfferTool(garbage, info, missing);
        if (useMultitool && info.ProgressbarTargets == null && (garbage is EntityGarbage || garbage.UseItem))
            AddBonus(info, multitool, missing);
        RaisePriceUpdate(missing);
    }

    public override void UpdateUI()
    {
        base.UpdateUI();
        if (target is EntityCollectable { UseItem: false } garbage && garbage.FreeItemIcon != null && GetItemObject(garbage.ItemRequired, false) is { } cell)
            cell.Get<DragItemPrefab>().Image.Sprite = garbage.FreeItemIcon;
    }

    protected override bool DragHandle(SceneObject obj, int reciepeId)
    {
        if (obj.GetAbove<SwipeCleanTarget>() is var heap && heap != null)
            return Rub(heap, obj, reciepeId);
        var garbage = CheckGarbage(obj, reciepeId);
        if (garbage == null || !IsInTurn(garbage))
            return false;
        AddInCollectedItem(garbage);
        var tool = Item.Get(reciepeId);
        if (garbage.Collect(false, tool) == CollectResult.RequiredItemError && reciepeId != multitool)
            Queue(garbage, tool);
        return true;
    }

    protected override void DragHandleEmpty() => rubbed.ForEach(static heap => heap.MakeSwap(null));

    protected override void OnRecipeDragEnd(int recipeID, bool isCanceled)
    {
        // Now that the player lets go, what he has tried often enough counts as clean.
        var tried = rubbed.ToArray();
        StopRubbing();
        foreach (var heap in tried)
            CheckClean(heap, recipeID);
        PayForQueue(garbage => new Item(recipeID, garbage.ItemCount), CollectPaid);
        // What takes another stroke keeps its tool at hand.
        if (StaysAtWork && IsInUse && IsCollected && target is EntityGarbage { IsDestroyed: false, Lives: > 0 } && !Lacks(recipeID))
        {
            IsCollected = false;
            ShowPanelAndItems();
            UpdateUI();
        }
        else
            base.OnRecipeDragEnd(recipeID, isCanceled);
    }

    void OfferTool(EntityCollectable garbage, FeedUIResult info, List<Item> missing)
    {
        // A window that stays until the last stroke says how many tools that takes in all.
        var tool = new Item(garbage.ItemRequired, garbage.ItemCount * (StaysAtWork && garbage is EntityGarbage and not EntityMorphable ? garbage.Lives : 1));
        info.Receipes = [new ItemCraftData(tool)];
        if (!garbage.UseItem)
        {
            info.ItemShowItemCount(tool.id, false);
            info.ItemSetActive(tool.id, true);
            return;
        }
        info.ItemShowRegeneration(tool.Data);
        if (tool.Count > 1)
            info.ItemShowRecipeItemCount(tool.id, true);
        if (Lacks(tool.id))
            missing.Add(tool);
        // Rubbing has no queue in which a missing tool could be bought.
        if (!UseSwapCleane || garbage is not EntityMorphable)
            return;
        info.ItemSetActive(tool.id, !Lacks(tool.id, tool.Count));
        if (Lacks(tool.id, tool.Count))
            missing.Add(tool);
    }

    bool Rub(SwipeCleanTarget heap, SceneObject touched, int recipeID)
    {
        if (!rubbed.Contains(heap))
        {
            if (CheckGarbage(heap.SceneObject, recipeID) is not { } garbage || !IsInTurn(garbage))
                return false;
            // Its parts can be touched from now on.
            heap.IsCleaning = true;
            rubbed.Add(heap);
        }
        // The pointer has left the others.
        rubbed.ForEach(one => one.MakeSwap(touched));
        if (CheckClean(heap, recipeID))
        {
            heap.IsCleaning = false;
            rubbed.Remove(heap);
        }
        return true;
    }

    void StopRubbing()
    {
        foreach (var heap in rubbed)
            heap.IsCleaning = false;
        rubbed.Clear();
    }
}
