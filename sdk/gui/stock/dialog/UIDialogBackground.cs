/*
 * Shows the request's title on the background; SetActive sets TitleString before it pulls any
 * part.
 */
namespace Vantor.SDK;

public class UIDialogBackground : UIDialogPart
{
    [Stored, MayBeLeftOut] Text titletext;

    public override void Init(UIDialog owner, UIDialog.Data data) => titletext.text = owner.TitleString;

    public abstract class Data : UIDialog.Data, UIDialog.IBackground;
}
