namespace Vantor.Game;

/// <summary>Remembers the last sale until the player selects a piece, or a window opens or closes.</summary>
public class UndoDropControllerInstant : UndoDropControllerBase
{
    protected override int Capacity => 1;

    protected override void OnShow()
    {
        base.OnShow();
        Clean();
        Board.OnElementSelected += Forget;
        GUIManager.OnWindowOpened += Forget;
        GUIManager.OnWindowClosed += Forget;
    }

    protected override void OnHide()
    {
        Board.OnElementSelected -= Forget;
        GUIManager.OnWindowOpened -= Forget;
        GUIManager.OnWindowClosed -= Forget;
        base.OnHide();
    }

    void Forget(object cause) => Clean();
}
