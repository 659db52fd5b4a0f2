namespace Vantor.Game;

/// <summary>Closes one window, or all of them.</summary>
public class TutorialActionUIClose : TutorialAction
{
    [Description("the window or its template; without it, all windows close")]
    public WindowBase Target;

    protected override void Begin()
    {
        if (Target == null)
            GUIManager.Instance.CloseAllWindows(true);
        else if (GUIManager.GetOpened(Target.GetType()) is { } window)
            window.Close();
        Complete();
    }
}
