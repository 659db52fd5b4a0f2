/*
 * Sets the state and owner before OnInitialize and clears them after OnDeInitialize, so both hooks
 * can use them.
 */
namespace Vantor.Game;

/// <summary>The view of one class of state.</summary>
public abstract class StateView<T> : StateView where T : MergeElementState
{
    public T CurrentState { get; private set; }
    public override MergeElementState State => CurrentState;

    /// <summary>
    /// A state of another class makes the cast throw; null passes it and skips the hook.
    /// </summary>
    public override void Initialize(MergeElementState state, UIBoardElement owner)
    {
        (CurrentState, Owner) = ((T)state, owner);
        if (CurrentState != null)
            OnInitialize();
    }

    public override void DeInitialize()
    {
        OnDeInitialize();
        (CurrentState, Owner) = (null, null);
    }

    protected virtual void OnInitialize() { }

    protected virtual void OnDeInitialize() { }
}
