namespace Vantor.SDK;

/// <summary>Base of the parts that show a message above a list of cells.</summary>
public abstract class UIDialogList : UIDialogPart
{
    [Stored] Text Message;
    [Stored] protected GUIList Items;

    /// <summary>Shows the message, or hides its label when it is empty, and empties the list.</summary>
    protected void Begin(string message)
    {
        Message.SceneObject.SetActive(!string.IsNullOrEmpty(message));
        Message.text = message;
        Items.Clear();
    }
}
