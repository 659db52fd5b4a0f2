namespace Vantor.SDK.States;

/// <summary>Becomes true some seconds after its state was entered.</summary>
public class Timer : _TimerCondition
{
    [Description("in seconds")] public int timer;

    protected override long Length => timer;

    public override JsonObject Serialize() => new() { ["t"] = endTimer };
    public override void Deserialize(JsonObject _data) => WaitUntil(_data.Get("t", 0L));
}
