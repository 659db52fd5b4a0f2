namespace Vantor.Game;

/// <summary>Shows the view of the piece's current state, such as the clock of a resting source.</summary>
public class UIElementStateViews : UIBoardElementComponent
{
    [Stored] DictionaryTypeSpawner _spawner;

    public StateView CurrentStateView { get; private set; }
    public StateMergeElement StateElement => Element as StateMergeElement;

    protected override void OnInitialize()
    {
        if (StateElement == null)
            return;
        StateElement.Machine.OnStateChange += CreateView;
        Element.OnEnableStateChange += OnEnableStateChange;
        CreateView(StateElement.Machine.CurrentState);
    }

    protected override void OnDeInitialize()
    {
        if (StateElement == null)
            return;
        StateElement.Machine.OnStateChange -= CreateView;
        Element.OnEnableStateChange -= OnEnableStateChange;
        RemoveView();
    }

    void OnEnableStateChange(bool isEnabled) => CreateView(StateElement.Machine.CurrentState);

    void CreateView(MergeElementState state)
    {
        if (state?.ParrentElement is not { IsEnable: true })
            return;
        RemoveView();
        CurrentStateView = _spawner.Spawn<StateView>(state, Transform);
        if (CurrentStateView == null)
            return;
        ((RectTransform)CurrentStateView.Transform).AnchoredPosition = Vector2.Zero;
        CurrentStateView.Initialize(state, Owner);
    }

    void RemoveView()
    {
        if (ReferenceEquals(CurrentStateView, null))
            return;
        var state = CurrentStateView.State;
        CurrentStateView.DeInitialize();
        _spawner.DeSpawn(state, CurrentStateView);
        CurrentStateView = null;
    }
}
