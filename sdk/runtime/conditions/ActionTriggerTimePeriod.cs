using System.Globalization;

namespace Vantor.SDK;

/// <summary>Fires once per period. Periods that pass while the game is not running count as one.</summary>
public class ActionTriggerTimePeriod : ActionTriggerSerializable
{
    public string TriggerName = "Time Period Action Trigger";
    [Stored] long triggerEverySeconds;
    long lastTriggeredTime;

    public long TriggerInterval => triggerEverySeconds;

    /// <summary>In seconds of the game clock.</summary>
    public long LastTriggeredTime => lastTriggeredTime;

    protected override void OnInit()
    {
        Clocks.OnTick += Check;
        Check();
    }

    protected override void OnDeInit() => Clocks.OnTick -= Check;

    protected override void OnReset() => lastTriggeredTime = Clocks.time;

    void Check()
    {
        var now = Clocks.time;
        if (now - lastTriggeredTime < triggerEverySeconds)
            return;
        lastTriggeredTime = now;
        InvokeTrigger();
    }

    public override JsonObject Serialize() => new() { ["ltt"] = lastTriggeredTime.ToString(CultureInfo.InvariantCulture) };

    public override void Deserialize(JsonObject _data) => lastTriggeredTime = _data.Get<long>("ltt");
}
