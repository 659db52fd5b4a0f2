namespace Vantor.Game;

/// <summary>Shows a bubble while a mine's products wait. A tap shows the running job, collects, or offers the next job.</summary>
public class MineViewController : ProducerViewController
{
    [Stored, Description("the picture in the bubble")]
    Sprite sprite;

    [Stored] BubbleType bubbleType = BubbleType.Drop;
    [Stored] int dropBubblePriority = -1;

    readonly ReadyBubble bubbleIcon = new();

    EntityMine mine;
    ComponentMapObjectData map;

    public override void Init(EntityBase entity, EntityData entityData)
    {
        base.Init(entity, entityData);
        Unsubscribe();
        mine = entity as EntityMine;
        if (mine == null)
            return;
        map = mine.Map;
        TryCreateBubble();
        map.OnSelectFirst += OnTap;
        mine.jobs.OnDropUpdate += OnProductsChanged;
    }

    public void TryCreateBubble()
    {
        if (mine.IsReady())
            bubbleIcon.Show(mine, sprite, bubbleType, dropBubblePriority);
    }

    public void RemoveBubble() => bubbleIcon.Remove();

    public bool OnTap(bool isCurrentPlayer)
    {
        if (!isCurrentPlayer || !mine.IsRepaired)
            return true;
        if (mine.IsWorking())
            GUIController.ShowProgress(mine, true);
        // Products that do not fit stay, and the storage offers its upgrade.
        else if (mine.IsReady())
            mine.TryCollect(null, false);
        else
            OfferJob();
        return true;
    }

    public void StartJob()
    {
        if (mine == null)
            return;
        mine.StartJob();
        CheckState();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Unsubscribe();
    }

    void OfferJob()
    {
        var recipe = mine.MineInfo;
        List<GUIController.DialogElement> elements = [GUIController.AddTextLabel($"{"time_to_complete".Localize()} {Language.SecToTime(recipe.Time)}")];
        if (recipe.Components.CountSafe() > 0)
            elements.Add(GUIController.AddItemsListBuy("NEED_MATERIALS".Localize(), recipe.Components, mine.EntityData.Settings.PaymentTag));
        elements.Add(GUIController.AddButtonConfirm(StartJob));
        elements.Add(GUIController.AddTextLabel("MINE_ORE_INFO".Localize()));
        GUIController.ShowDialog(mine.name.Localize(), elements);
    }

    void OnProductsChanged(ComponentJobQueueData queue)
    {
        if (queue.GotDrop())
            TryCreateBubble();
        else
            RemoveBubble();
    }

    void Unsubscribe()
    {
        if (ReferenceEquals(map, null))
            return;
        map.OnSelectFirst -= OnTap;
        mine.jobs.OnDropUpdate -= OnProductsChanged;
        map = null;
    }
}
