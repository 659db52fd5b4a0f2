namespace Vantor.SDK;

/// <summary>Shows one record in a dialog. Parts are reused for other records of their kind, so each call must set everything that is visible.</summary>
public abstract class UIDialogPart : SceneComponent
{
    public abstract void Init(UIDialog owner, UIDialog.Data data);
}
