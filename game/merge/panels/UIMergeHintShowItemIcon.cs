namespace Vantor.Game;

/// <summary>Shows the picture of the selected piece.</summary>
public class UIMergeHintShowItemIcon : UISubMergeElement
{
    public Image Icon;
    [Stored, Description("mode 1 while a piece is selected")] ModeSwitcher mode;

    protected override void OnShow()
    {
        Board.OnElementSelected += OnElementSelected;
        OnElementSelected(Board.SelectedElement);
    }

    protected override void OnHide() => Board.OnElementSelected -= OnElementSelected;

    void OnElementSelected(IElement element)
    {
        // Switching it off first restarts the animation with which it appears.
        mode.Mode = 0;
        if (element == null)
            return;
        Icon.Sprite = element.Unwrapped().Data.EntryIcon;
        mode.Mode = 1;
    }
}
