namespace Vantor.SDK;

/// <summary>Answers <see cref="Payment.ConfirmPay"/> with a list of the items to pay and a button.</summary>
public class ConfirmPaymentPreset : UIDialogPresets.Preset
{
    public string messageText = "req_items";

    public override void Init(UIDialogPresets owner) => Payment.OnConfirmPaymentRequested += ShowConfirmationWindow;

    public override void DeInit(UIDialogPresets owner) => Payment.OnConfirmPaymentRequested -= ShowConfirmationWindow;

    public void ShowConfirmationWindow(List<Item> items, Action onAccept, Action onDecline, PaymentTag statTag)
    {
        var elements = Begin(messageText.Localize(), title => GUIController.AddItemsList(title, items));
        Finish(elements, onAccept);
        GUIController.ShowDialog(titleText.Localize(), elements, onDecline);
    }
}
