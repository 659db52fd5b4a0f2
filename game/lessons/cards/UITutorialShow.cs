/*
 * Sends its records to the card through GUIController and completes when OnUITutorialNext names
 * this stage as host, or right after opening if doNotWait is set. A card that is missing or stays
 * closed makes it give up.
 */
namespace Vantor.Game;

/// <summary>Shows a card and waits until it closes. The card stays usable while the lesson holds the controls.</summary>
public class UITutorialShow : TutorialAction
{
    public UITutorialData[] data = [];

    [Description("the stage completes at once")]
    public bool doNotWait;

    protected override void Begin()
    {
        var (run, card) = (RunId, WindowBase.GetElement<UITutorialController>());
        if (!doNotWait && card != null)
        {
            // Subscribed before the card is shown, because a part such as
            // UITutorialInstantComplete can answer while it is being filled.
            GUIController.OnUITutorialNext += OnTutorialClose;
            GameCamera.Allow(this, GameCamera.Restrictions.None, [card.SceneObject]);
        }
        GUIController.ShowTutorial(data, this);
        // Showing the card may have ended or restarted this stage, and the rest would then act on
        // the wrong run.
        if (run != RunId)
            return;
        if (card == null || !card.IsOpened)
            GiveUp("its card did not open");
        else if (doNotWait)
            Complete();
    }

    protected override void End()
    {
        GUIController.OnUITutorialNext -= OnTutorialClose;
        GameCamera.Disallow(this);
    }

    void OnTutorialClose(object host)
    {
        if (ReferenceEquals(host, this))
            Complete();
    }
}
