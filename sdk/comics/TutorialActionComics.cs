/*
 * Runs a picture story as a tutorial step. Begin completes at once if the story cannot open or
 * need not be awaited; otherwise it restricts the camera and waits for the closing event.
 */
namespace Vantor.SDK;

/// <summary>Shows a picture story, and completes at once or when its window closes.</summary>
public class TutorialActionComics : TutorialAction
{
    [Description("the title of the story")]
    public string issue = "";

    [Description("seconds for which a tap at the end shows waitAlert instead of closing")]
    public int minShowTime;

    [Description("the message for a tap that comes too early to close the story")] public StringLocale waitAlert = new();
    public bool waitCompletion;

    protected override void Begin()
    {
        var window = WindowBase.GetElement<UIComics>();
        // TryShow comes before waitCompletion, so the story opens even when nobody waits for it.
        if (window == null || !window.TryShow(issue, minShowTime, waitAlert.Tag) || !waitCompletion)
        {
            Complete();
            return;
        }
        GameCamera.Allow(this, GameCamera.Restrictions.None, [window.SceneObject]);
        GUIManager.OnWindowClosed += OnWindowClosed;
    }

    protected override void End()
    {
        // Begin may have completed without subscribing; removing an absent handler does nothing.
        GUIManager.OnWindowClosed -= OnWindowClosed;
        GameCamera.Disallow(this);
    }

    void OnWindowClosed(WindowBase window)
    {
        if (window is UIComics)
            Complete();
    }
}
