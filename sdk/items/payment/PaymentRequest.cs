namespace Vantor.SDK;

/// <summary>
/// A payment that can be awaited. Its sub-requests settle parts of the price one after another but take nothing; the root request takes
/// everything in the end.
/// </summary>
public class PaymentRequest : PaymentRequestBase<PaymentRequest>
{
    // What this request pays. Goods that the player buys with gems are replaced here by their price.
    ItemList localItems;

    // What the inventory must hold: for a sub-request this includes what its ancestors have marked as paid.
    ItemList totalItems;

    ItemList paidItems = [];

    static PaymentRequest() => RequestManager.RegisterHandler(new Payment.PaymentRequestHandler());

    PaymentRequest() { }

    public IReadOnlyList<IItem> ItemsOriginal { get; private init; }
    public IReadOnlyList<IItem> Items => totalItems;
    public IReadOnlyList<IItem> PaidItems => paidItems;

    public bool RequireConfirmation { get; set; }
    public PaymentRequest ParentPaymentRequest { get; private set; }
    public bool IsPaid { get; private set; }
    public bool IsVirtualRequest => ParentPaymentRequest != null;

    public static PaymentRequest Create(params IEnumerable<IItem> items)
    {
        var original = items.ToArray();
        var local = new ItemList(original);
        return new PaymentRequest { ItemsOriginal = original, localItems = local, totalItems = local };
    }

    public PaymentRequest WithConfirmation(bool requireConfirmation = true)
    {
        RequireConfirmation = requireConfirmation;
        return this;
    }

    public bool CanMarkPaid(IEnumerable<IItem> items) => localItems.Contains([.. paidItems, .. items], false);

    /// <summary>Returns false if the items are no unpaid part of the price.</summary>
    public bool MarkPaid(IEnumerable<IItem> items)
    {
        if (!CanMarkPaid(items))
            return false;
        paidItems.Add(items);
        IsPaid |= paidItems.Equals(localItems);
        return true;
    }

    public void MarkPaid() => (paidItems, IsPaid) = (new ItemList(localItems), true);

    /// <summary>The amount together with what the ancestors have marked as paid of the same item.</summary>
    public IItem GetTotalRequested(IItem item)
    {
        var total = item.Count;
        for (var ancestor = ParentPaymentRequest; ancestor != null; ancestor = ancestor.ParentPaymentRequest)
            total += ancestor.paidItems.Find(item.id)?.Count ?? 0;
        return total > item.Count ? new Item(item.id, total) : item;
    }

    public IEnumerable<IItem> GetTotalRequested(IEnumerable<IItem> items) => items.SelectLinq(item => GetTotalRequested(item));

    public ItemList GetUnpaidItems()
    {
        if (paidItems.Count == 0)
            return totalItems;
        var unpaid = new ItemList(totalItems);
        unpaid.Remove(paidItems, true);
        return unpaid;
    }

    /// <summary>What the inventory lacks. The list may be empty.</summary>
    public ItemList GetNotEnough(PlayerItems inventory)
    {
        var shortage = new ItemList(inventory.NotEnought(totalItems));
        if (IsVirtualRequest)
            shortage.Remove(GetTotalRequested(paidItems), true);
        return shortage;
    }

    /// <summary>Replaces some of the items by their price in gems and returns that price. Returns null if the request does not hold them.</summary>
    public IItem PayWithGems(IEnumerable<IItem> items, IItem gemPrice = null)
    {
        var bought = new ItemList(items);
        if (!localItems.Remove(bought))
            return null;
        gemPrice ??= Payment.GemPrice(bought);
        localItems.Add(gemPrice);
        RefreshTotal();
        return gemPrice;
    }

    /// <summary>Returns a request for a part of the price. It has failed already if the items are no unpaid part of it.</summary>
    public PaymentRequest CreateSubRequest(params IEnumerable<IItem> items)
    {
        var part = Create(items).SetDisplayType(DisplayType).SetHelperID(HelperID);
        part.ParentPaymentRequest = this;
        part.totalItems = new ItemList(GetTotalRequested(part.ItemsOriginal));
        if (CanMarkPaid(part.ItemsOriginal))
        {
            part.OnComplete(OnPartComplete);
            return part;
        }
        EngineLog.Error("Can't mark items paid because there are no such items in the list");
        part.Complete(RequestResult.Error);
        return part;
    }

    protected override void OnCompleted(ref RequestResult _result)
    {
        if (_result == RequestResult.Success && !IsPaid)
            _result = RequestResult.Failure;
    }

    void OnPartComplete(PaymentRequest part)
    {
        if (!part.IsSuccess)
            return;
        localItems.Remove(part.ItemsOriginal, true);
        localItems.Add(part.localItems);
        paidItems.Add(part.paidItems);
        RefreshTotal();
    }

    void RefreshTotal() => totalItems = new ItemList(GetTotalRequested(localItems));
}
