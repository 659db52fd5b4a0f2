namespace Vantor.SDK;

public class UIDialogText : UIDialogPart
{
    [Stored] Text Text;

    public override void Init(UIDialog owner, UIDialog.Data data) => Text.text = ((UIDialog.Label)data).Text;
}
