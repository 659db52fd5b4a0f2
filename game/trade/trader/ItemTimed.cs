namespace Vantor.Game;

/// <summary>The goods in one of a trader's sell slots.</summary>
public class ItemTimed : Item
{
    Moment time;

    public ItemTimed() { }

    public ItemTimed(int id, double count) : base(id, count) { }

    public ItemTimed(Item item) : base(item) { }

    public ItemTimed(ItemData data, double count) : base(data, count) { }

    public ItemTimed(JsonObject data) : base(data) => time = data.Get<Moment>("t");

    /// <summary>The second of the clock at which they are sold; 0 until they are sent.</summary>
    public long Time { get => time; set => time = value; }

    public bool UsedSpeedUp { get; set; }

    public bool TimerStarted => Time > 0;

    public bool TimerReached => TimerStarted && Clocks.time >= Time;

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (TimerStarted)
            data["t"] = Time;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        time = _data.Get<Moment>("t");
    }
}
