namespace Vantor.Game;

/// <summary>One state of a piece. Each piece has its own copy of its states.</summary>
public abstract class MergeElementState : ISerializable<JsonObject>
{
    [Stored] bool canMove = true;

    public bool CanMove => canMove;

    /// <summary>The piece, while it is on a board.</summary>
    public IElement ParrentElement { get; private set; }

    public IStateMachine OwnerStateMachine { get; private set; }

    public void Initialization(IStateMachine stateMachine, IElement owner)
    {
        Bind(stateMachine, owner);
        OnInitialization();
    }

    public void DeInitialization()
    {
        Bind(null, null);
        OnDeInitialization();
    }

    public void GoToState(MergeElementState next) => OwnerStateMachine.SetState(next);

    /// <summary>The state was entered, or goes on after a pause or a load.</summary>
    public virtual void Enable() { }

    /// <summary>The state is paused or left.</summary>
    public virtual void Disable() { }

    /// <summary>Forgets its progress. This runs when the state is entered and when it is left.</summary>
    public virtual void Reset() { }

    public abstract void OnTap();
    public abstract bool CanDrop(IElement toMerge);
    public abstract void OnDrop(IElement merged);

    public virtual JsonObject Serialize() => [];

    public virtual void Deserialize(JsonObject data) { }

    internal void Bind(IStateMachine stateMachine, IElement owner) => (OwnerStateMachine, ParrentElement) = (stateMachine, owner);

    protected virtual void OnInitialization() { }

    protected virtual void OnDeInitialization() { }
}
