namespace Vantor.SDK;

/// <summary>
/// Offers the goods that a direct payment lacks for gems, and one unit of them for a video. The dialog follows the inventory. Each shortage
/// gets exactly one answer: it is accepted when the player buys or gets the goods, and declined when the dialog ends in any other way.
/// </summary>
public class NeedResourcePreset : UIDialogPresets.Preset
{
    [Description("offers a video only for items that cost at most maxPriceForAd gems")]
    public bool useAdLimitations;
    public StringLocale Description = "naw_title";

    [Description("items with any of these tags get no video offer"), ItemTagMask]
    public int blockMask;
    [Description("in gems; it applies when useAdLimitations is set")] public int maxPriceForAd;

    Shortage pending;

    public override void Init(UIDialogPresets owner)
    {
        Payment.OnConfirmationRequested += NeedResources;
        Payment.OnPaymentComplete += PaymentCompleted;
        Player.OnUnload += PlayerUnloaded;
        WindowBase.OnClosed += WindowClosed;
    }

    public override void DeInit(UIDialogPresets owner)
    {
        Payment.OnConfirmationRequested -= NeedResources;
        Payment.OnPaymentComplete -= PaymentCompleted;
        Player.OnUnload -= PlayerUnloaded;
        WindowBase.OnClosed -= WindowClosed;
        PlayerItems.OnGlobalItemsUpdate -= ItemsUpdated;
        pending = null;
    }

    /// <summary>A call with the actions of the shortage that is shown updates its dialog.</summary>
    /// <param name="price">Is not used: the price is worked out from the items.</param>
    public void NeedResources(List<Item> items, Action accept, Action decline, Item price, PaymentTag statTag)
    {
        if (pending == null || pending.Accept != accept || pending.Decline != decline)
            pending = new(accept, decline, statTag);
        var shortage = pending;
        shortage.Items = items.ConvertAll(static item => item.Clone());
        PlayerItems.OnGlobalItemsUpdate -= ItemsUpdated;
        PlayerItems.OnGlobalItemsUpdate += ItemsUpdated;

        var outdated = shortage.Dialog;
        var dialog = shortage.Dialog = DialogRequest.Create(CreateElements(shortage)).SetTitle(titleText.Localize());
        RequestUtilities.OnComplete(dialog, result =>
        {
            if (shortage.Dialog != dialog)
                return;
            Forget(shortage);
            if (result != RequestResult.Success)
                decline?.Invoke();
        });
        RequestManager.SendRequest(dialog, typeof(GUIController));
        Cancel(outdated);
    }

    static void Cancel(DialogRequest dialog)
    {
        if (dialog is { IsComplete: false })
            dialog.Complete(RequestResult.Cancelled);
    }

    List<GUIController.DialogElement> CreateElements(Shortage shortage)
    {
        var items = shortage.Items.ConvertAll(static item => item.Clone());
        List<GUIController.DialogElement> elements = Description.IsAssigned() ? Begin(Description.Text, title => GUIController.AddItemsList(title, items))
            : useLabel ? [GUIController.AddItemsList("", items)] : [];
        if (VideoOffer(items, useAdLimitations ? maxPriceForAd : double.MaxValue, blockMask, videoButtonActionID, shortage.Tag) is { } video)
            elements.Add(video);
        Finish(elements, shortage.Accept, new Item(Item.GemID, GamePricing.ItemPrice(items)));
        return elements;
    }

    void ItemsUpdated(int id, double count, SceneObject source)
    {
        var shortage = pending;
        var index = shortage?.Items.FindIndex(item => item.id == id) ?? -1;
        if (index < 0)
            return;
        shortage.Items[index].Count -= count;
        if (shortage.Items[index].Count <= 0)
            shortage.Items.RemoveAt(index);
        if (shortage.Items.Count > 0)
        {
            NeedResources(shortage.Items, shortage.Accept, shortage.Decline, null, shortage.Tag);
            return;
        }
        var dialog = shortage.Dialog;
        Forget(shortage);
        Cancel(dialog);
        shortage.Accept?.Invoke();
    }

    // The payment retries by itself when the inventory changes. Once it is paid, it ignores the decline that closing its dialog sends.
    void PaymentCompleted(Action accept, Action decline, PaymentTag tag)
    {
        if (pending != null && pending.Tag == tag)
            Cancel(pending.Dialog);
    }

    void PlayerUnloaded(Player player)
    {
        if (player.IsCurrent)
            Cancel(pending?.Dialog);
    }

    void WindowClosed(WindowBase window) => PlayerItems.OnGlobalItemsUpdate -= ItemsUpdated;

    void Forget(Shortage shortage)
    {
        shortage.Dialog = null;
        if (pending == shortage)
            pending = null;
    }

    sealed class Shortage(Action accept, Action decline, PaymentTag tag)
    {
        public readonly Action Accept = accept, Decline = decline;
        public readonly PaymentTag Tag = tag;
        public List<Item> Items;

        /// <summary>The dialog whose end answers the shortage; null once it is answered.</summary>
        public DialogRequest Dialog;
    }
}
