namespace Vantor.Game;

/// <summary>A piece whose behaviour is a series of states, such as a source that gives pieces and then rests.</summary>
public class StateMergeElement : SimpleMergeElement
{
    [Stored] IStateMachine _machine;

    public StateMergeElement() { }

    public StateMergeElement(IElement element, IStateMachine machine) : base(element)
    {
        if (machine == null)
            return;
        _machine = new MergeStates.StateMachine(machine);
        if (machine.Initialized)
            _machine.Initialization(element);
    }

    public IStateMachine Machine => _machine;
    public override bool CanMove => IsEnable && _machine.CurrentState is not { CanMove: false };

    public override bool IsEnable
    {
        set
        {
            if (IsEnable == value)
                return;
            base.IsEnable = value;
            if (IsActivate && value)
                _machine.Start();
            else if (IsActivate)
                _machine.Pause();
        }
    }

    public override void Tap()
    {
        if (IsEnable && IsActivate)
            _machine.CurrentState?.OnTap();
    }

    public override bool CanDrop(IElement merged) => IsActivate && _machine.CurrentState?.CanDrop(merged) == true;

    public override void OnDrop(IElement merged)
    {
        if (IsActivate && merged != this)
            _machine.CurrentState?.OnDrop(merged);
    }

    public override IElement Clone() => new StateMergeElement(this, _machine);

    public override void Activate(IBoard board, IRecipe recipe)
    {
        base.Activate(board, recipe);
        _machine.Initialization(this);
        if (IsEnable)
            _machine.Start();
    }

    public override void DeActivate()
    {
        if (!IsActivate)
            return;
        base.DeActivate();
        _machine.Pause();
        _machine.DeInitialization();
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["st"] = _machine.Serialize();
        data["id"] = Data.ID;
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        base.Deserialize(data);
        _machine.Deserialize(data.Get<JsonObject>("st"));
    }
}
