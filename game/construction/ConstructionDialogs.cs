using System.Linq;

namespace Vantor.Game;

/// <summary>The dialogs that building and repairing have in common.</summary>
static class ConstructionDialogs
{
    /// <summary>Shows a dialog that closes when its entity is destroyed, so that nothing is paid for an entity of an earlier profile.</summary>
    public static void Show(EntityBase owner, string title, IReadOnlyList<GUIController.DialogElement> elements, Action onCancel = null)
    {
        var dialog = DialogRequest.Create(elements).SetTitle(title);
        owner.OnThisEntityDestroy += Cancel;
        RequestUtilities.OnComplete(dialog, _ =>
        {
            owner.OnThisEntityDestroy -= Cancel;
            if (dialog.Result == RequestResult.Cancelled)
                onCancel?.Invoke();
        });
        RequestManager.SendRequest(dialog, typeof(ConstructionDialogs));

        void Cancel(bool isClearing)
        {
            onCancel = null;
            dialog.Complete(RequestResult.Cancelled);
        }
    }

    /// <summary>The button that pays for a repair. A player who lacks the money finds the question again after the bank.</summary>
    public static GUIController.DialogElement AddPayButton(EntityBase owner, IReadOnlyList<Item> price, Action pay, Action askAgain) =>
        GUIController.AddButtonConfirm(() =>
        {
            var lacksMoney = price.Any(static cost => cost.Data is { Settings.IsCurrency: true } && !PlayerItems.Current.CanRemoveItem(cost));
            pay();
            if (lacksMoney)
                Delay.Queue.CallInQueue(owner, () =>
                {
                    if (!owner.IsDestroyed)
                        askAgain();
                }, QueueConditions.Default);
        }, text: "repair_pay".Localize());

    /// <summary>Says how long a work takes that is still to be paid for.</summary>
    public static string TellTime(int seconds) => seconds < 1 ? "" : Language.Get("work_time", Language.SecToTime(seconds));

    /// <summary>Asks for the materials that open a tent. A video may give one unit of the first that is missing.</summary>
    public static void AskFinishingPrice(IReadOnlyList<Item> price, EntityBase owner, string listTag, string paymentTag, Action onPaid)
    {
        List<GUIController.DialogElement> elements = [GUIController.AddItemsListBuy("build_text".Localize(), price, listTag)];
        foreach (var item in price)
            if (item.Data != null && !item.Data.Settings.IsCurrency && !PlayerItems.Current.CanRemoveItem(item))
            {
                elements.Add(GUIController.AddVideoButton("item_build", null, new Item(item.id, 1)));
                break;
            }
        elements.Add(GUIController.AddButtonConfirm(() => Payment.Pay(price, onPaid, null, owner.ViewGameObject, paymentTag), text: "complete".Localize()));
        Show(owner, "build_title".Localize(), elements);
    }
}
