namespace Vantor.SDK.States;

/// <summary>The owner of a state machine. It triggers the checks and provides the methods that the conditions call.</summary>
public interface IUseSM
{
    event Action OnCallSMCheck;

    string GetCurrentState();
}
