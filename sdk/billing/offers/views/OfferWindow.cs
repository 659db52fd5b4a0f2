/*
 * Lets a subclass request an automatic opening through OpenInQueue. A delayed request is filed
 * under autoOpenObject, so that OnOpen can withdraw it when the window has opened by other means
 * in the meantime.
 */
namespace Vantor.SDK;

/// <summary>A window that can open by itself when an offer starts.</summary>
public abstract class OfferWindow(int playerMinLevel) : WindowBase
{
    [Stored, Description("opens by itself when an offer starts")] bool autoOpen = true;
    [Stored, Description("its place in the window queue")] int autoOpenPriority = -1;
    [Stored, Description("in seconds")] int autoOpenDelay = 3;
    [Stored, Description("below this level it never opens by itself")] int PlayerMinLevel = playerMinLevel;

    readonly object autoOpenObject = new();

    public override void OnOpen() => Delay.RemoveQueue(autoOpenObject);

    protected override void WhenDestroyed()
    {
        Delay.RemoveQueue(autoOpenObject);
        Delay.RemoveQueue(this);
        base.WhenDestroyed();
    }

    protected void OpenInQueue()
    {
        // Without a current player the level is not checked, and the request goes through.
        if (!autoOpen || IsOpened || (Player.Current != null && Player.Current.level < PlayerMinLevel))
            return;
        // A delay of 0 or less goes to the window queue at once.
        if (autoOpenDelay < 1)
            OpenWindowQueued((Delay.Priority)autoOpenPriority);
        else
            Delay.CallInQueueLate(() => OpenWindowQueued((Delay.Priority)autoOpenPriority), autoOpenObject, autoOpenDelay);
    }
}
