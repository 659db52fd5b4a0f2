namespace Vantor.Game;

/// <summary>The states of one piece. Exactly one is current, and it names its successor itself.</summary>
public interface IStateMachine : ISerializable<JsonObject>
{
    event Action<MergeElementState> OnStateChange;

    /// <summary>The state in which a new piece begins.</summary>
    MergeElementState MainState { get; set; }

    MergeElementState CurrentState { get; }
    List<MergeElementState> States { get; }
    bool Initialized { get; }

    void Initialization(IElement element);
    void DeInitialization();
    void SetState(MergeElementState next);

    /// <summary>Runs the current state from where it was paused.</summary>
    void Start();

    void Pause();

    /// <summary>Goes back to the first state without running it.</summary>
    void Reset();
}
