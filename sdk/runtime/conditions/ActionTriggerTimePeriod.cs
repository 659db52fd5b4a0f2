namespace Vantor.SDK;

/// <summary>Fires once per period. Periods that pass while the game is not running count as one.</summary>
public class ActionTriggerTimePeriod : ActionTriggerSerializable
{
    const long MostSecondsAhead = 30 * 86400;

    public string TriggerName = "Time Period Action Trigger";
    [Stored] long triggerEverySeconds;
    long lastTriggeredTime;

    // A last firing that lies far in the future is moved here, because a clock that was once wrong would otherwise stop the trigger for years. It
    // counts again when the clock reaches it, so that setting the clock back and forward fires nothing.
    long timeAhead;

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
        if (lastTriggeredTime - now > MostSecondsAhead)
            (timeAhead, lastTriggeredTime) = (Math.Max(timeAhead, lastTriggeredTime), now);
        else if (timeAhead != 0 && now >= timeAhead)
            (lastTriggeredTime, timeAhead) = (Math.Max(lastTriggeredTime, timeAhead), 0);
        if (now - lastTriggeredTime < triggerEverySeconds)
            return;
        lastTriggeredTime = now;
        InvokeTrigger();
    }

    public override JsonObject Serialize()
    {
        var data = new JsonObject { ["ltt"] = lastTriggeredTime.ToString(CultureInfo.InvariantCulture) };
        if (timeAhead != 0)
            data["lta"] = timeAhead;
        return data;
    }

    public override void Deserialize(JsonObject _data) => (lastTriggeredTime, timeAhead) = (_data.Get<long>("ltt"), _data.Get<long>("lta"));
}
