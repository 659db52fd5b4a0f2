namespace Vantor.SDK;

/// <summary>Delays queued actions while a window that is not secondary is open.</summary>
public class QueueConditionWindows : Delay.Condition
{
    public override bool IsValid => !WindowBase.Opened.Exists(static window => !window.Settings.IsSecondary());

    public override void Subscribe() => GUIManager.OnWindowClosed += Closed;

    public override void Unsubscribe() => GUIManager.OnWindowClosed -= Closed;

    void Closed(WindowBase _) => CallConditionModified();
}
