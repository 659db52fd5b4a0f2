namespace Vantor.SDK.States;

/// <summary>Becomes true after the number of seconds that the owner returns when the state is entered.</summary>
public class BindedTimer : _TimerCondition
{
    public string key = "Timer";
    long timer;

    protected override long Length => timer;

    public override void Init(State _owner)
    {
        timer = _owner.Machine.GetBindData<long>(key);
        base.Init(_owner);
    }

    public override JsonObject Serialize() => new() { ["et"] = endTimer, ["t"] = timer };

    public override void Deserialize(JsonObject _data)
    {
        timer = _data.Get("t", 0L);
        WaitUntil(_data.Get("et", 0L));
    }
}
