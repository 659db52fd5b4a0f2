namespace Vantor.SDK;

public partial class ComponentJobQueueData
{
    public delegate void TryClaimDelegate(ComponentJobQueueData queue, ref bool canClaim);

    public static event Action<ComponentJobQueueData> OnGlobalDropUpdate, OnGlobalDropsClaimed;
    public static event Action<ComponentJobQueueData, EntityDrop> OnGlobalDropClaimed;

    public event Action<ComponentJobQueueData> OnDropUpdate;
    public event Action<ComponentJobQueueData, EntityDrop> OnDropClaimed;

    /// <summary>Raised when the last waiting product has been claimed.</summary>
    public event Action<ComponentJobQueueData> OnDropsClaimed;

    /// <summary>A handler may refuse the claim of a single product. <see cref="ClaimDropAll"/> does not ask.</summary>
    public event TryClaimDelegate OnTryClaim;

    /// <summary>The finished products, oldest first. Null until the first one.</summary>
    [NonSerialized, DataLocal] public List<EntityDrop> drop;

    /// <summary>Returns a copy, so that callers may claim while they walk through it.</summary>
    public EntityDrop[] GetDrop() => drop == null ? [] : [.. drop];

    public bool GotDrop() => drop is { Count: > 0 };

    public void SetDrop(IEnumerable<EntityDrop> products)
    {
        drop = products == null ? null : [.. products];
        RaiseDropUpdate();
    }

    public void ClearDrop()
    {
        if (!GotDrop())
            return;
        drop.Clear();
        RaiseDropUpdate();
    }

    public bool IsClaimAllowed()
    {
        var canClaim = true;
        OnTryClaim?.Invoke(this, ref canClaim);
        return canClaim;
    }

    /// <summary>Claims the first waiting product.</summary>
    public bool ClaimDrop(bool one, ProcessMethod method = ProcessMethod.Reject) =>
        GotDrop() && ClaimDrop(drop[0], one, DisplayType.Normal, false, true, method);

    /// <summary>Returns true when everything asked for was claimed. What does not fit stays, and the storage offers its upgrade.</summary>
    /// <param name="one">Claims a single unit.</param>
    /// <param name="display">Has no effect: items are always added with the normal display.</param>
    /// <param name="byType">Also claims the other products of the same item.</param>
    /// <param name="putOnStore">False when the caller hands the items out itself.</param>
    public bool ClaimDrop(EntityDrop product, bool one, DisplayType display, bool byType, bool putOnStore, ProcessMethod method)
    {
        if (drop == null || !drop.Contains(product) || !IsClaimAllowed())
            return false;
        var (items, source, itemId) = (Entity.Player.Items(), ViewObject, product.ID);
        do
        {
            var amount = one ? 1 : product.Count;
            // The inventory refuses an item that no longer exists, and such a product would block all others.
            if (putOnStore && product.AsItem != null && !items.AddItem(itemId, amount, source, method))
            {
                items.StorageRequestUpgrade(itemId);
                return false;
            }
            product.Count = Math.Max(0, product.Count - amount);
            if (product.Count <= 0)
                drop?.Remove(product);
            if (product.AsItem != null && product.AsItem.ExpOnUse > 0)
                items.AddItem(Item.ExperienceID, Math.Max(amount * product.AsItem.ExpOnUse, 1), source, ProcessMethod.NoCheck);
            RaiseDropUpdate();
            RaiseDropClaimed(product);
            RaiseIfAllClaimed();
            product = one || !byType ? null : drop?.Find(other => other.ID == itemId);
        }
        while (product != null);
        return true;
    }

    /// <summary>Claims the products in order until one does not fit. Returns true when at least one was claimed.</summary>
    /// <param name="onlyAll">Claims nothing unless each product fits, and offers to enlarge the storage of the first that does not.</param>
    /// <param name="countFactors">Multiplies the counts of these items, but not their experience.</param>
    /// <param name="display">Has no effect: items are always added with the normal display.</param>
    public bool ClaimDropAll(bool onlyAll, Dictionary<ItemData, float> countFactors = null, DisplayType display = DisplayType.Normal,
        ProcessMethod method = ProcessMethod.Reject)
    {
        if (!GotDrop())
            return false;
        var (items, source) = (Entity.Player.Items(), ViewObject);
        if (onlyAll && drop.Find(product => product.AsItem != null && !items.CanAddItem(product.ID, product.Count, method)) is { } tooMuch)
        {
            items.StorageRequestUpgrade(tooMuch.ID);
            return false;
        }
        var isAnyClaimed = false;
        while (GotDrop())
        {
            var product = drop[0];
            var item = product.AsItem;
            if (item != null)
            {
                var amount = countFactors == null ? product.Count : Math.Round(product.Count * countFactors.GetValueOrDefault(item, 1));
                if (!items.AddItem(item, amount, source, method))
                    break;
                if (item.ExpOnUse > 0)
                    items.AddItem(Item.ExperienceID, Math.Max(Math.Round(item.ExpOnUse * product.Count), 1), source, ProcessMethod.NoCheck);
            }
            isAnyClaimed = true;
            RaiseDropClaimed(product);
            drop?.Remove(product);
        }
        if (!isAnyClaimed)
            return false;
        RaiseDropUpdate();
        RaiseIfAllClaimed();
        return true;
    }

    void RaiseDropUpdate()
    {
        OnDropUpdate?.Invoke(this);
        OnGlobalDropUpdate?.Invoke(this);
    }

    void RaiseDropClaimed(EntityDrop product)
    {
        OnDropClaimed?.Invoke(this, product);
        OnGlobalDropClaimed?.Invoke(this, product);
    }

    void RaiseIfAllClaimed()
    {
        if (GotDrop())
            return;
        OnDropsClaimed?.Invoke(this);
        OnGlobalDropsClaimed?.Invoke(this);
    }
}
