/*
 * Follows one variable and keeps IsTrue equal to the outcome of comparing it with Value. If the
 * blackboard exists at initialisation it is bound at once; otherwise the condition waits for the
 * event to be enabled and binds then. From there on, each change of the variable leads to
 * Evaluate.
 */
namespace Vantor.SDK;

/// <summary>Compares a variable of an event, or of the global blackboard, with a whole number.</summary>
public class ConditionEventFlag : Condition
{
    public enum ComparisonKind { Equals = 0, Greater = 1, GreaterEquals = 2, Less = 3, LessEquals = 4 }

    public BlackboardReference Board = new();

    [Description("the name of the variable")]
    public string Name = "";

    public int Value;
    public ComparisonKind Comparison;

    Variable variable;

    public Event Event => Board.Board as Event;

    public bool Compare(int value) => Comparison switch
    {
        ComparisonKind.Greater => value > Value,
        ComparisonKind.GreaterEquals => value >= Value,
        ComparisonKind.Less => value < Value,
        ComparisonKind.LessEquals => value <= Value,
        _ => value == Value,
    };

    protected override void OnInit()
    {
        if (Board.Board != null)
            Bind(Board.Board);
        else
            Event.OnEnabled += OnEventEnabled;
    }

    protected override void OnDeInit()
    {
        // Removing a handler that is not attached does nothing, so this serves both the bound and
        // the still waiting state.
        Event.OnEnabled -= OnEventEnabled;
        if (variable != null)
            variable.ValueChanged -= Evaluate;
        variable = null;
    }

    void OnEventEnabled(Event enabled)
    {
        if (!Board.IsTarget(enabled))
            return;
        // One binding is enough. If this stayed subscribed, enabling the event again would attach
        // Evaluate a second time.
        Event.OnEnabled -= OnEventEnabled;
        Bind(enabled);
    }

    void Bind(Blackboard board)
    {
        variable = board.Get(Name);
        // Without such a variable nothing is followed and IsTrue keeps its value.
        if (variable == null)
            return;
        variable.ValueChanged += Evaluate;
        Evaluate(variable.Value);
    }

    void Evaluate(object value)
    {
        // A value that cannot be read as a whole number is logged and leaves the last result
        // standing.
        if (ExSystemObject.TryCast(value, out int number))
            IsTrue = Compare(number);
        else
            EngineLog.Error($"Unable to convert {value} to int.");
    }

    public class Description : ConditionEventDescription<ConditionEventFlag>
    {
        public override IBlackboardReference GetReference(ConditionEventFlag condition) => condition.Board;
    }
}
