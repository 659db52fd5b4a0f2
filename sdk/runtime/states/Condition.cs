namespace Vantor.SDK.States;

/// <summary>True once the owner has reported that the key is done.</summary>
public class Condition : _StateCondition
{
    [Description("it is true once the owner reports this key")] public string key = "BaseCondition";
    bool conditionComplete;
    IUseSMCondition source;

    public override bool Check() => conditionComplete;

    public override void Init(State _owner)
    {
        base.Init(_owner);
        conditionComplete = false;
        source = OwnerAs<IUseSMCondition>();
        if (source != null)
            source.OnConditionComplete += Complete;
    }

    public override void DeInit()
    {
        conditionComplete = false;
        if (source != null)
            source.OnConditionComplete -= Complete;
    }

    public override string GetInfo() => $"Wait Condition \"{key}'";

    void Complete(string done)
    {
        if (done != key)
            return;
        conditionComplete = true;
        CheckState();
    }
}
