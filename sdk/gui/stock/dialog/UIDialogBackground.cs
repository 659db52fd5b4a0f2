namespace Vantor.SDK;

public class UIDialogBackground : UIDialogPart
{
    [Stored] Text titletext;

    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        if (titletext != null)
            titletext.text = owner.TitleString;
    }

    public abstract class Data : UIDialog.Data, UIDialog.IBackground;
}
