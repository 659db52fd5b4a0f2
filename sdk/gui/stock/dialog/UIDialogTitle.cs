namespace Vantor.SDK;

public class UIDialogTitle : UIDialogPart
{
    [Stored] Text titleText;

    public override void Init(UIDialog owner, UIDialog.Data data) => titleText.text = ((UIDialog.Title)data).Text;
}
