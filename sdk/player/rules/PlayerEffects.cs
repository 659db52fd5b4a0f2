namespace Vantor.SDK;

/// <summary>The player's boosts. Their values are worked out when something changes, so reading one costs nothing.</summary>
public class PlayerEffects : PlayerStored<PlayerEffects>
{
    public new const string NameShort = "ef", NameFull = "Effects";

    readonly List<Effect> effects = [];
    readonly Dictionary<string, double> index = [];
    // Effects of kinds that this version does not know. They are saved unchanged.
    readonly List<object> unknown = [];

    /// <summary>An effect has ended; the values are those without it.</summary>
    public static event Action<EffectData> OnEffectFinish;

    /// <summary>The player got an effect; one that is only made longer or stronger does not count.</summary>
    public static event Action<EffectData> OnEffectStart;

    /// <summary>Adds a temporary effect. If one was added under the same key, restarts that one.</summary>
    public void AddTimedEffect(EffectData effectData, int power, int duration, string key)
    {
        var known = string.IsNullOrEmpty(key) ? null : effects.Find(effect => effect.key == key && effect.name == effectData.ObjectName);
        if (known != null)
        {
            known.Refresh(power, duration);
            CalcEffects();
            return;
        }
        effects.Add(new Effect(effectData, power, duration, key));
        CalcEffects();
        OnEffectStart.Execute(effectData);
    }

    /// <inheritdoc cref="AddTimedEffect"/>
    public void AddPermanentEffect(EffectData effectData, int power, string key) => AddTimedEffect(effectData, power, Effect.Endless, key);

    /// <summary>Ends the first effect with that key within a second.</summary>
    public void DropEffect(string masterKey)
    {
        var dropped = effects.Find(effect => effect.key == masterKey);
        if (dropped == null)
            return;
        if (!dropped.isActive)
        {
            effects.Remove(dropped);
            return;
        }
        SetEnd(dropped, Clocks.time + 1);
        CalcEffects();
    }

    /// <summary>Extends all effects with that key to at least the given time of the clock.</summary>
    public void SyncEffectTimer(string masterKey, long endTime)
    {
        foreach (var effect in effects.FindAll(effect => effect.key == masterKey))
            if (effect.isActive)
                SetEnd(effect, Math.Max(effect.endTime, endTime));
            else
                effect.timer = Math.Max(effect.timer, Effect.SecondsTo(endTime));
        CalcEffects();
    }

    /// <summary>0 when the player does not have the effect.</summary>
    public double GetEffectValue(EffectData effectData) => index.GetValueOrDefault(effectData.ObjectName);

    /// <summary>
    /// Returns the times of a waiting effect, or else of the one that ends first. Without an effect the end is the maximum
    /// time.
    /// </summary>
    public (long endTime, int timer, int baseTimer) GetTimeData(EffectData effectData)
    {
        Effect first = null;
        foreach (var effect in effects)
            if (effect.name == effectData.ObjectName && (first == null || effect.endTime < first.endTime))
                first = effect;
        return first == null ? (long.MaxValue, 0, 0) : (first.endTime, first.timer, first.baseTimer);
    }

    /// <summary>The seconds left of all effects of that kind together.</summary>
    public int GetQueueTimeData(EffectData effectData)
    {
        var sum = 0L;
        foreach (var effect in effects)
            if (effect.name == effectData.ObjectName)
                sum += effect.SecondsLeft;
        return (int)Math.Min(sum, Effect.Endless);
    }

    /// <summary>Removes the effects that have ended, decides which of the others run, and recomputes all values.</summary>
    public void CalcEffects()
    {
        var now = Clocks.time;
        var finished = effects.FindAll(effect => effect.isActive && now >= effect.endTime);
        effects.RemoveAll(finished.Contains);
        index.Clear();
        var next = long.MaxValue;
        foreach (var effect in effects)
            if (!index.ContainsKey(effect.name))
                index[effect.name] = Combine(effect.data, ref next);
        // The call runs whatever the player is doing. It is scheduled before the events, because their handlers may start a
        // shorter effect.
        if (next - now < Effect.Endless)
            Delay.CallInQueueLate(CalcEffects, this, next, []);
        // Effects also end while a profile is loading. A handler that throws must not make the profile unreadable at every
        // start.
        foreach (var effect in finished)
            if (OnEffectFinish.TryExecute(effect.data) is { } failures)
                EngineLog.Error("Error while OnEffectFinish " + failures, this);
    }

    public override JsonObject Serialize()
    {
        var stored = new JsonArray(unknown);
        foreach (var effect in effects)
            stored.Add(effect.Serialize());
        return new() { ["efl"] = stored };
    }

    public override void BeforeDeserialize(JsonObject data)
    {
        effects.Clear();
        unknown.Clear();
        index.Clear();
    }

    public override void Deserialize(JsonObject data)
    {
        BeforeDeserialize(data);
        if (!data.TryGet("efl", out JsonArray stored))
            return;
        foreach (var one in stored)
        {
            var effect = new Effect();
            effect.Deserialize(one as JsonObject);
            if (effect.data != null)
                effects.Add(effect);
            else
                unknown.Add(one);
        }
        CalcEffects();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Delay.RemoveQueue(this);
    }

    /// <summary>
    /// Returns the combined value of all effects of one kind, and updates the next time at which an effect ends.
    /// </summary>
    double Combine(EffectData data, ref long next)
    {
        var total = 0.0;
        Effect strongest = null;
        foreach (var effect in effects)
        {
            if (effect.name != data.ObjectName)
                continue;
            var value = effect.Value;
            if (data.Collision != EffectData.CollisionType.Queue)
            {
                total = data.Collision == EffectData.CollisionType.SumLevel ? total + value : Math.Max(total, value);
                next = Math.Min(next, effect.Activate());
            }
            else if (strongest == null || value > total)
            {
                strongest?.Stop();
                (strongest, total) = (effect, value);
            }
        }
        if (strongest == null)
            return total;
        if (strongest.power == 0)
            return 0;
        next = Math.Min(next, strongest.Activate());
        return total;
    }

    static void SetEnd(Effect effect, long time)
    {
        effect.endTime = time;
        EngineLog.Write(string.Create(CultureInfo.InvariantCulture,
            $"[Effect] New duration for {effect.name} is {time - Clocks.time}"));
    }
}
