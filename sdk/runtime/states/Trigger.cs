namespace Vantor.SDK.States;

/// <summary>Always true. The first time it is checked, it calls the owner's method for the key.</summary>
public class Trigger : _StateCondition
{
    public string key = "Trigger";
    bool isTriggered;

    public override bool Check()
    {
        if (!isTriggered)
        {
            isTriggered = true;
            ownerState.Machine.GetBindData(key);
        }
        return true;
    }

    public override void Init(State _owner)
    {
        base.Init(_owner);
        isTriggered = false;
    }

    public override string GetInfo() => (isTriggered ? "Was triggered " : "Wait moment for triggered ") + key;

    public override JsonObject Serialize() => new() { ["t"] = isTriggered ? 1 : 0 };
    public override void Deserialize(JsonObject _data) => isTriggered = _data.Get("t", 0) == 1;
}
