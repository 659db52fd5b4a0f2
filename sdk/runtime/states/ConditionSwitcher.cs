namespace Vantor.SDK.States;

/// <summary>A mode switcher that shows the mode named like the state of its state machine.</summary>
public class ConditionSwitcher : ModeSwitcher
{
    [Stored] StateMachine stateMachine = new();
    [Stored, Description("supplies the events and answers that drive the state machine")] _OutLogicController logic;

    protected override void WhenCreated() => logic.Init(stateMachine);

    protected override void WhenEnabled()
    {
        stateMachine.Run();
        // This runs after the machine's own check, which subscribed first.
        logic.OnCallSMCheck += Switch;
        // The windows may have changed while this was off.
        stateMachine.Check();
        Switch();
    }

    protected override void WhenDisabled()
    {
        stateMachine.Stop();
        logic.OnCallSMCheck -= Switch;
    }

    protected override void WhenDestroyed() => logic.DeInit();

    void Switch()
    {
        var state = logic.GetCurrentState();
        if (state != ModeObjects.Get(Mode)?.ModeName)
            SetMode(state);
    }
}
