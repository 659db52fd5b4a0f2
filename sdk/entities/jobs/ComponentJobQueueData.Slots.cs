namespace Vantor.SDK;

public partial class ComponentJobQueueData
{
    public static event Action<ComponentJobQueueData> OnGlobalQueueUpdate;

    /// <summary>Raised when the number of slots has grown.</summary>
    public event Action OnQueueUpdate;

    [Description("the slots of a new queue")]
    public byte queueSlotsBasic;

    [Description("the most slots that can be bought; with 0 only the newest product is kept")]
    public byte queueSlotsMax;

    [NonSerialized, DataLocal] public byte queueSlots;

    public byte GetQueueSlots() => queueSlots;

    /// <summary>The price in gems, or -1 when this is not the next slot or lies above the maximum.</summary>
    public int SlotPrice(int slot) =>
        slot > queueSlotsMax || slot != queueSlots + 1 ? -1 : Settings.SlotPrice.EvaluateToInt(new Expression.Arg("i", slot - queueSlotsBasic));

    /// <summary>Returns false when no further slot is for sale. A slot with a price is added only when the payment is accepted.</summary>
    public bool SlotPurchase(bool free)
    {
        var price = free ? 0 : SlotPrice(queueSlots + 1);
        if (price < 0)
            return false;
        if (price == 0)
            AddSlot();
        else
            Payment.Pay(new Item(Item.GemID, price), AddSlot, null, ViewObject, Entity.EntityData.Settings.PaymentTag + "_slot");
        return true;
    }

    /// <summary>Never lowers the number of slots.</summary>
    public void SetSlotCount(byte count)
    {
        if (count <= queueSlots)
            return;
        queueSlots = count;
        OnQueueUpdate?.Invoke();
        OnGlobalQueueUpdate?.Invoke(this);
    }

    void AddSlot() => SetSlotCount((byte)(queueSlots + 1));
}
