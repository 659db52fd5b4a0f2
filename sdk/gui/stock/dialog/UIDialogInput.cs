namespace Vantor.SDK;

/// <summary>A line to type into. It has the focus at once; Enter confirms the dialog and Escape closes it.</summary>
public class UIDialogInput : UIDialogPart
{
    [Stored] TextInput inputField;
    [Stored, Description("the placeholder of the field")] Text backgroundText;

    UIDialog dialog;

    public string InputData => inputField.text;

    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        var input = (UIDialog.TextInput)data;
        dialog = owner;
        backgroundText.text = input.backgroundText;
        inputField.MaxLength = input.maxLength;
        inputField.text = "";
        inputField.Changed.Clear();
        if (input.onChange != null)
            inputField.Changed.Add(input.onChange);
        inputField.Focus();
    }

    protected override void WhenCreated() => inputField.EndedByKey += EndedByKey;

    protected override void WhenDisabled() => inputField.Changed.Clear();

    void EndedByKey(Key key)
    {
        if (key == Key.Enter)
            dialog.PressDefaultButton();
        else
            GUIManager.Instance.Escape();
    }
}
