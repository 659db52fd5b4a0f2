/*
 * Completes when a window has closed, by one of three ways that Begin chooses. Without a type,
 * Complete is put into the window queue; with a type whose window is missing, not open or already
 * closing, it runs at once; otherwise Check listens for closing windows. End withdraws both the
 * handler and the queue entry.
 */
namespace Vantor.Game;

/// <summary>Waits until a window is closed.</summary>
public class TutorialConditionWindowClosed : TutorialCondition
{
    [Description("the class of the window; without it, all windows")]
    public TypeSerialized WindowType;

    WindowBase window;

    protected override void Begin()
    {
        window = WindowBase.GetElement(WindowType);
        if (WindowType?.Type == null)
            Delay.Queue.CallInQueue(this, Complete, QueueConditions.Windows);
        else if (window == null || !window.IsOpened || window.isClosing)
            Complete();
        else
            GUIManager.OnWindowClosed += Check;
    }

    protected override void End()
    {
        GUIManager.OnWindowClosed -= Check;
        if (Delay.Queue != null)
            Delay.Queue.RemoveFromQueue(this);
    }

    protected override string Autoname() => ": " + (WindowType?.Type?.Name ?? "None");

    void Check(WindowBase closed)
    {
        // Compares the instance found in Begin, so closing another window of the same class does
        // not count.
        if (closed == window)
            Complete();
    }
}
