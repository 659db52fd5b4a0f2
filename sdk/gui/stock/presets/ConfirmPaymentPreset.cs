namespace Vantor.SDK;

/// <summary>Answers <see cref="Payment.ConfirmPay"/> with a question and a button that shows the price.</summary>
public class ConfirmPaymentPreset : UIDialogPresets.Preset
{
    public string messageText = "req_items";

    [Description("other messages, by how the tag of their payment ends")]
    public Dictionary<string, string> messages = [];

    public override void Init(UIDialogPresets owner) => Payment.OnConfirmPaymentRequested += ShowConfirmationWindow;

    public override void DeInit(UIDialogPresets owner) => Payment.OnConfirmPaymentRequested -= ShowConfirmationWindow;

    public void ShowConfirmationWindow(List<Item> items, Action onAccept, Action onDecline, PaymentTag statTag)
    {
        var message = MessageFor(statTag).Localize();
        // A single item fits on the button, unless that is the plain confirm button.
        var price = !useConfirmButton && items is [var only] ? only : null;
        var elements = price is null ? Begin(message, title => GUIController.AddItemsList(title, items)) : [GUIController.AddTextLabel(message)];
        Finish(elements, onAccept, price);
        GUIController.ShowDialog(titleText.Localize(), elements, onDecline);
    }

    string MessageFor(string tag)
    {
        foreach (var (ending, message) in messages)
            if (tag != null && tag.EndsWith(ending, StringComparison.Ordinal))
                return message;
        return messageText;
    }
}
