namespace Vantor.SDK.States;

/// <summary>Becomes true once the owner's count for the key reaches a number.</summary>
public class Counter : _StateCondition
{
    public string key = "Counter";
    [Description("it is true from this count on")] public int maxCount;
    int currentCount;
    IUseSMCounter source;

    public override bool Check() => currentCount >= maxCount;

    public override void Init(State _owner)
    {
        base.Init(_owner);
        currentCount = 0;
        source = OwnerAs<IUseSMCounter>();
        if (source == null)
            return;
        source.OnAddCountSM += Add;
        source.OnResetCountSM += Reset;
    }

    public override void DeInit()
    {
        currentCount = 0;
        if (source == null)
            return;
        source.OnAddCountSM -= Add;
        source.OnResetCountSM -= Reset;
    }

    public override string GetInfo() => $"Counter \"{key}': {currentCount} from {maxCount}";

    public override JsonObject Serialize() => new() { ["c"] = currentCount };
    public override void Deserialize(JsonObject _data) => currentCount = _data.Get("c", 0);

    void Add(string counted) => Set(counted, currentCount + 1);
    void Reset(string counted) => Set(counted, 0);

    void Set(string counted, int count)
    {
        if (counted != key)
            return;
        currentCount = count;
        CheckState();
    }
}
