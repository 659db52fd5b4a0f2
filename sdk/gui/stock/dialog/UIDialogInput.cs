namespace Vantor.SDK;

/// <summary>Lets the player write something.</summary>
public class UIDialogInput : UIDialogPart
{
    [Stored] TextInput inputField;
    [Stored] Text backgroundText;

    public string InputData => inputField.text;

    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        var input = (UIDialog.TextInput)data;
        backgroundText.text = input.backgroundText;
        inputField.text = "";
        inputField.Changed.Clear();
        if (input.onChange != null)
            inputField.Changed.Add(input.onChange);
    }

    protected override void WhenDisabled() => inputField.Changed.Clear();
}
