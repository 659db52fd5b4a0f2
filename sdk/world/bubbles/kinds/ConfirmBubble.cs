namespace Vantor.SDK;

/// <summary>A bubble with a button to confirm and one to cancel.</summary>
public class ConfirmBubble : Bubble
{
    public BubbleButton confirmButton, cancelButton;

    public void Set(Action onConfirm, Action onCancel) => (confirmButton.onClick, cancelButton.onClick) = (onConfirm, onCancel);
}
