namespace Vantor.Game;

/// <summary>One link of a chain. It belongs to the designers' data, so every run of the offer uses the same object.</summary>
public class QueueOfferElement
{
    /// <summary>Raised when a video or free link has been taken.</summary>
    public static Action<QueueOfferElement> OnCollect;

    /// <summary>Raised when the player has confirmed the reward of a link.</summary>
    public static Action OnPostCollect;

    [Stored, Description("what a Money link sells")] string bundle = "";
    [Stored, Description("what a Video or Free link grants")] TriggerCallRecord trigger;
    [Stored] PurchaseType purchaseType;
    [Stored, Description("the row of the ad table for a Video link")] string actionId = "offer_step";
    [Stored, Description("shown in place of the rewards")] Sprite customIcon;

    public Sprite CustomIcon => customIcon;
    public PurchaseType PurchaseType => purchaseType;
    public string ActionId => actionId;
    public string BundleName => bundle;
    public int Index { get; private set; }
    public QueueOffer Offer { get; private set; }
    public IGoodsBundle Bundle => IsPaid ? GoodsController.GetByID(bundle) : null;
    public List<Item> Rewards => !IsPaid ? trigger.trigger.Entry.GetItems(trigger.power) : Bundle is GoodsData goods ? goods.GetItems() : [];

    bool IsPaid => purchaseType == PurchaseType.Money;

    public void Init(int index, QueueOffer offer) => (Index, Offer) = (index, offer);

    /// <summary>Buys the link's bundle, or grants its trigger.</summary>
    public void Activate()
    {
        if (IsPaid)
        {
            GoodsController.Purchase(Bundle?.GetShopTag());
            return;
        }
        trigger.Fire(1);
        OnCollect.Execute(this);
    }

    public void ExecutePostCollect() => OnPostCollect.Execute();
}
