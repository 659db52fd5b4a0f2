namespace Vantor.SDK;

/// <summary>What a button does. A button without an action is greyed.</summary>
public class BDAction : BindingDataType<Action>
{
    protected override bool IsEquals(Action _previous, Action _value) => _previous == _value;
}
