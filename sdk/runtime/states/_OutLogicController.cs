namespace Vantor.SDK.States;

/// <summary>Base of what drives the state machine of a <see cref="ConditionSwitcher"/>.</summary>
public abstract class _OutLogicController : IUseSM
{
    protected StateMachine logic { get; private set; }

    public virtual event Action OnCallSMCheck;

    public virtual string GetCurrentState() => logic.currentState?.name;

    public virtual void Init(StateMachine _logic)
    {
        logic = _logic;
        logic.Init(this, "");
    }

    public virtual void DeInit() => logic.DeInit();

    /// <summary>Makes the machine check its conditions.</summary>
    protected void CallSMCheck() => OnCallSMCheck?.Invoke();
}
