namespace Vantor.SDK;

/// <summary>Base of the kinds of triggers, which call <see cref="InvokeTrigger"/> between OnInit and OnDeInit.</summary>
public abstract class ActionTrigger : IActionTrigger
{
    public event ActionTriggerDelegate OnTriggered;

    public void Init() => OnInit();
    public void DeInit() => OnDeInit();
    public void Reset() => OnReset();

    protected virtual void OnInit() { }
    protected virtual void OnDeInit() { }
    protected virtual void OnReset() { }

    protected void InvokeTrigger() => OnTriggered?.Invoke();
}
