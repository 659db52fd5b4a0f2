namespace Vantor.SDK.States;

/// <summary>True while the owner's method for the key returns at least that number.</summary>
public class BindedCounter : _StateCondition
{
    public string key = "Counter";
    [Description("it is true from this count on")] public int maxCount;

    int Count => ownerState.Machine.GetBindData<int>(key);

    public override bool Check() => Count >= maxCount;

    public override string GetInfo() => $"Counter \"{key}': {Count} from {maxCount}";
}
