namespace Vantor.SDK.States;

/// <summary>What drives a state machine: it says when to check, and answers the machine's questions by its methods.</summary>
public interface IUseSM
{
    event Action OnCallSMCheck;

    string GetCurrentState();
}
