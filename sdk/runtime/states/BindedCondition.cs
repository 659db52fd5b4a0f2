namespace Vantor.SDK.States;

/// <summary>True while the owner's method for the key returns true.</summary>
public class BindedCondition : _StateCondition
{
    public string key = "BaseCondition";
    bool lastCheck;

    public override bool Check() => lastCheck = ownerState.Machine.GetBindData<bool>(key);

    public override string GetInfo() => $"Wait Condition \"{key}' ({lastCheck})";
}
