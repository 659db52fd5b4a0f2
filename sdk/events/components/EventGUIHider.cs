/*
 * Hides or restores the interface as Event.IsAnyBlocking changes, reading it anew at each
 * activation and finish, so that the end of one event brings nothing back while another still
 * blocks.
 */
namespace Vantor.SDK;

/// <summary>Hides parts of the main interface while any event blocks the game.</summary>
public class EventGUIHider : SceneComponent
{
    [Stored, Description("true hides all parts but the listed ones; false hides only the listed ones")]
    bool hide = true;

    [Stored, UIPart] string[] parts = [];

    protected override void WhenEnabled()
    {
        Event.OnActivated += OnActivated;
        Event.OnFinished += OnFinished;
        // An event may already be blocking when this is enabled, and no OnActivated would then
        // tell of it.
        SetActive(Event.IsAnyBlocking);
    }

    protected override void WhenDisabled()
    {
        Event.OnActivated -= OnActivated;
        Event.OnFinished -= OnFinished;
        SetActive(false);
    }

    void OnActivated(Event source, EventPage page) => SetActive(Event.IsAnyBlocking);

    void OnFinished(Event source, EventPage page, bool isSuccess) => SetActive(Event.IsAnyBlocking);

    void SetActive(bool isActive)
    {
        // The reset comes first because it applies whichever way the parts were hidden.
        if (!isActive)
            GUIManager.UIReset(this);
        else if (hide)
            GUIManager.UIHideAll(this, parts);
        else
            GUIManager.UIShowAll(this, parts);
    }
}
