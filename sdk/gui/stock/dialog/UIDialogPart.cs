namespace Vantor.SDK;

/// <summary>
/// Shows one record in a dialog. It is used again for others of its kind, so each call sets up all that is seen.
/// </summary>
public abstract class UIDialogPart : SceneComponent
{
    public abstract void Init(UIDialog owner, UIDialog.Data data);
}
