namespace Vantor.SDK;

/// <summary>A temporary or permanent boost of the player. It either runs, or waits and keeps its remaining seconds.</summary>
public class Effect : ISerializable<JsonObject>
{
    /// <summary>The duration of a permanent effect.</summary>
    public const int Endless = int.MaxValue;

    Moment end;

    public EffectData data { get; private set; }
    public string name => data.ObjectName;

    /// <summary>The key by which the effect can be changed and ended. It may be empty.</summary>
    public string key { get; private set; }

    public int power { get; private set; }

    /// <summary>On the game clock; 0 while it waits.</summary>
    public long endTime { get => end; internal set => end = value; }

    /// <summary>The seconds left while it waits.</summary>
    public int timer { get; internal set; }

    /// <summary>The seconds with which it began.</summary>
    public int baseTimer { get; private set; }

    public bool isActive { get; private set; }

    public Effect() { }

    public Effect(EffectData data, int power, int duration, string key)
    {
        (this.data, this.key) = (data, key);
        Refresh(power, duration);
        Activate();
    }

    public double Value => data.Value(Player.Current.level, power);

    public int SecondsLeft => isActive ? SecondsTo(endTime) : timer;

    /// <summary>Resumes the effect if it is waiting, and returns the time at which it will end.</summary>
    public long Activate()
    {
        isActive = true;
        if (endTime != 0)
            return endTime;
        if (timer == Endless)
            return endTime = long.MaxValue;
        endTime = Clocks.time + timer;
        timer = 0;
        return endTime;
    }

    /// <summary>Pauses the effect.</summary>
    public void Stop()
    {
        if (!isActive)
            return;
        timer = SecondsLeft;
        endTime = 0;
        isActive = false;
    }

    /// <summary>Restarts the effect.</summary>
    public void Refresh(int power, int duration)
    {
        (this.power, timer, baseTimer, endTime) = (power, duration, duration, 0);
        if (isActive)
            Activate();
    }

    public JsonObject Serialize()
    {
        var json = new JsonObject { ["id"] = name, ["p"] = power, ["f"] = endTime, ["t"] = timer, ["bt"] = baseTimer };
        if (!string.IsNullOrEmpty(key))
            json["k"] = key;
        return json;
    }

    /// <summary>If <see cref="data"/> is null afterwards, this game does not know the effect.</summary>
    public void Deserialize(JsonObject json)
    {
        data = EffectDatabase.GetEntryByName(json.Get<string>("id"));
        key = json.Get<string>("k");
        power = json.Get<int>("p");
        end = json.Get<Moment>("f");
        timer = json.Get<int>("t");
        baseTimer = json.Get<int>("bt");
        isActive = endTime > 0;
    }

    internal static int SecondsTo(long time) => (int)Math.Clamp(time - Clocks.time, 0, Endless);
}
