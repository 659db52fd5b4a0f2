namespace Vantor.Game;

/// <summary>What the windows of plants and garbage share: they tell a video button what the player lacks, and ask once for missing tools.</summary>
public abstract class UICollectableInterface : UIFeedBase, IPriceProvider
{
    /// <summary>Raised at every redraw with the items that the player lacks.</summary>
    public event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    /// <summary>The id of the item that does the work of every tool, or -1.</summary>
    public int multitool => useMultitool ? toolBonus.ID : -1;

    public bool useMultitool => ToolBonusExists;

    public void OnRewarded() => Init(target);

    public override void AddInCollectedItem(EntityBase entity)
    {
        if (!IsCollected)
            HidePanelAndItems();
        base.AddInCollectedItem(entity);
    }

    /// <summary>Whether the drag may serve this one now: a stroke that has to be exact begins at the main target.</summary>
    protected bool IsInTurn(EntityCollectable collectable) => ForgivesStrokes || IsCollected || collectable == target;

    protected static bool Lacks(int itemId, double count = 1) => PlayerItems.Current.ItemCount(itemId) < count;

    protected void RaisePriceUpdate(List<Item> missing) => OnPriceUpdate?.Invoke(this, missing);

    /// <summary>Makes the entity the main target, followed by the others.</summary>
    protected void SetTargets(EntityBase main, List<EntityBase> others) => targets = [main, .. others.FindAll(other => other != main)];

    protected void AddBonus(FeedUIResult info, int itemId, List<Item> missing)
    {
        AddBonusToRecipes(info, itemId);
        if (Lacks(itemId))
            missing.Add(new Item(itemId, 1));
    }

    /// <summary>Marks an object for which the dragged item is missing.</summary>
    protected void Queue(EntityCollectable collectable, ItemData dragged)
    {
        var shown = dragged != null && dragged.Icon != null ? dragged : collectable.ItemRequired;
        StartQueueAdd(collectable, shown == null ? null : shown.Icon);
    }

    /// <summary>Asks for the prices of all marked objects in one payment. The price of one that cannot be served after all is given back.</summary>
    protected void PayForQueue(Func<EntityCollectable, Item> priceOf, Func<EntityCollectable, bool> serve)
    {
        if (startQueue == null || !IsInUse)
            return;
        var orders = startQueue.FindAll(entity => !entity.IsDestroyed).ConvertAll(entity => (Target: (EntityCollectable)entity, Price: priceOf((EntityCollectable)entity)));
        var paymentTag = target.EntityData.Settings.PaymentTag;
        StartQueueClear();
        if (orders.Count > 0)
            Payment.Pay(Item.AddItemsToListWithoutDuplicates<Item>(orders.ConvertAll(order => order.Price)), ServeAll, null, orders[0].Target.ViewGameObject, paymentTag);

        void ServeAll()
        {
            foreach (var (collectable, price) in orders)
                if (collectable.IsDestroyed || !serve(collectable))
                    PlayerItems.Current.GiveBack(price);
        }
    }

    protected static bool CollectPaid(EntityCollectable collectable) => collectable.Collect(true) == CollectResult.Success;
}
