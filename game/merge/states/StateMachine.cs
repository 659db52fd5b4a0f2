/*
 * Runs the states of a piece: it binds them to the piece, keeps track of the current one and hands
 * control over when a state calls SetState through GoToState. Initialization or Deserialize can
 * select a state but does not enable it, so Start has to follow. Pause leaves the progress to the
 * state, whereas SetState and Reset clear it.
 */
namespace Vantor.Game.MergeStates;

/// <inheritdoc cref="IStateMachine"/>
public class StateMachine : IStateMachine
{
    [Stored, Description("all states, the first one first; saved games know a state by its place here")] List<MergeElementState> _states = [];

    public StateMachine() { }

    public StateMachine(List<MergeElementState> states) => _states = states;

    /// <summary>Copies the states with the references between them.</summary>
    public StateMachine(IStateMachine stateMachine)
    {
        // A bound state refers to its piece, through which the whole board would be copied.
        var owner = stateMachine.MainState?.ParrentElement;
        stateMachine.States.ForEach(static state => state.Bind(null, null));
        _states = ExSystemObject.DeepCloneAdvanced(stateMachine.States);
        // Bind restores the references without running the hooks again; otherwise a ToolBoxState
        // would subscribe to the clock twice. The copy itself has no current state yet.
        if (stateMachine.Initialized)
            stateMachine.States.ForEach(state => state.Bind(stateMachine, owner));
    }

    public event Action<MergeElementState> OnStateChange;

    public IElement Owner { get; private set; }
    public MergeElementState CurrentState { get; private set; }
    public List<MergeElementState> States => _states;
    public bool Initialized { get; private set; }

    public MergeElementState MainState
    {
        get => _states.First();
        // Swaps two places: with A, B, C, setting C gives C, B, A. A state that is absent or
        // already first changes nothing.
        set
        {
            if (_states.IndexOf(value) is var index and > 0)
                (_states[0], _states[index]) = (value, _states[0]);
        }
    }

    public void Initialization(IElement element)
    {
        // Releasing the old binding first keeps a repeated call from adding the states' handlers
        // twice.
        DeInitialization();
        Owner = element;
        foreach (var state in _states)
            state.Initialization(this, element);
        // A state that was loaded before this call stays current and keeps its progress.
        if (CurrentState == null)
        {
            CurrentState = MainState;
            CurrentState?.Reset();
        }
        Initialized = true;
    }

    public void DeInitialization()
    {
        if (!Initialized)
            return;
        foreach (var state in _states)
            state.DeInitialization();
        Initialized = false;
    }

    public void SetState(MergeElementState next)
    {
        // A null successor leaves the current state running.
        if (next == null)
            return;
        LeaveCurrent();
        // Assigned before Enable, because Enable may itself call SetState, and that inner choice
        // must not be overwritten afterwards.
        CurrentState = next;
        next.Reset();
        next.Enable();
        // A state may end while it is being entered.
        if (CurrentState == next)
            OnStateChange?.Invoke(next);
    }

    public void Start()
    {
        if (CurrentState != null)
            CurrentState.Enable();
        else
            SetState(MainState);
    }

    public void Pause() => CurrentState?.Disable();

    public void Reset()
    {
        LeaveCurrent();
        CurrentState = MainState;
    }

    /// <summary>Only the current state is saved.</summary>
    public JsonObject Serialize() => CurrentState == null ? [] : new() { ["cs"] = _states.IndexOf(CurrentState), ["d"] = CurrentState.Serialize() };

    public void Deserialize(JsonObject data)
    {
        LeaveCurrent();
        // Without a saved index the current state stays, with its progress cleared.
        var index = data.Get("cs", -1);
        if (index >= _states.Count)
            EngineLog.Warning($"A saved merge piece is in the unknown state {index}. It starts in its first state.");
        else if (index >= 0)
        {
            CurrentState = _states[index];
            CurrentState.Deserialize(data.Get<JsonObject>("d"));
        }
    }

    void LeaveCurrent()
    {
        CurrentState?.Disable();
        CurrentState?.Reset();
    }
}
