namespace Vantor.SDK;

/// <summary>Holds queued actions back while a window is open that counts for others.</summary>
public class QueueConditionWindows : Delay.Condition
{
    public override bool IsValid => !WindowBase.Opened.Exists(static window => !window.Settings.IsSecondary());

    public override void Subscribe() => GUIManager.OnWindowClosed += Closed;

    public override void Unsubscribe() => GUIManager.OnWindowClosed -= Closed;

    void Closed(WindowBase _) => CallConditionModified();
}
