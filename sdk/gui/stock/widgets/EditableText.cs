namespace Vantor.SDK;

/// <summary>A label that the player can rename in a dialog. What the player types is never read as markup.</summary>
public class EditableText : SceneComponent
{
    [Stored] StringLocale editTitle = new(), cancelButton = new(), confirmButton = new();
    [Stored] Text text;
    [Stored] Button editButton;

    /// <summary>Raised when the player confirms the dialog, even without a change.</summary>
    public event Action<string> OnChangeText;

    public string Text
    {
        get => text.text;
        set => text.text = value;
    }

    public bool interactable
    {
        get => editButton.Interactable;
        set => editButton.Interactable = value;
    }

    public void StartEdit()
    {
        var pending = Text;
        GUIController.ShowDialog(editTitle.Text,
        [
            GUIController.AddTextInput("", typed => pending = typed),
            GUIController.AddButtonRed(cancelButton.Text, null),
            GUIController.AddButtonDefault(confirmButton.Text, () =>
            {
                if (this == null)
                    return;
                Text = pending;
                OnChangeText?.Invoke(Text);
            }),
        ]);
    }

    protected override void WhenCreated()
    {
        text.RichText = false;
        editButton.Clicks.Add(StartEdit);
    }

    protected override void WhenDestroyed() => editButton.Clicks.Clear();
}
