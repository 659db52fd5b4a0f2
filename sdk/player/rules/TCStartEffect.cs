/*
 * Fire starts each listed effect through PlayerEffects; Off and Sync act only for a master trigger
 * with a key, because they find its effects by that key.
 */
namespace Vantor.SDK;

/// <summary>Starts effects.</summary>
public class TCStartEffect : TriggerController
{
    [Stored, Description("it can end and prolong its effects; firing it again restarts them")] bool isMasterTrigger;
    [Stored, Description("names the effects of a master trigger")] string effectKey = "";
    [Stored, Description("the effects never end")] bool startPermanent;
    [Stored, Description("in seconds")] int startDuration = 1;
    [Stored] List<Effect> effects = [];

    public List<EffectData> GetEffects => effects.ConvertAll(effect => effect.data.Entry);

    bool OwnsEffects => isMasterTrigger && !string.IsNullOrEmpty(effectKey);

    public override void Fire(ulong activations, int power, SceneObject target)
    {
        foreach (var effect in effects)
            Start(effect, activations, power, startPermanent ? SDK.Effect.Endless : startDuration);
    }

    public override void Off()
    {
        if (OwnsEffects)
            PlayerEffects.Current.DropEffect(effectKey);
    }

    public override void Sync(long timer, TriggerData owner, int power)
    {
        if (!OwnsEffects)
            return;
        // Effects that the player lacks are started with the seconds left, for example 100 when
        // timer is 100 seconds ahead. Those already running under the key are left to
        // SyncEffectTimer, which moves an earlier end to timer and never shortens one.
        if (Clocks.time < timer)
            foreach (var effect in effects)
                if (!effect.data.Entry.IsActive)
                    Start(effect, PlayerTriggers.Current.GetActivationsCount(owner), power, SDK.Effect.SecondsTo(timer));
        PlayerEffects.Current.SyncEffectTimer(effectKey, timer);
    }

    /// <summary>
    /// With a key, AddTimedEffect restarts the effect of the same key and name; with an empty one
    /// it adds another each time. One key can serve the whole list, because the name is compared
    /// too.
    /// </summary>
    void Start(Effect effect, ulong activations, int power, int duration) => PlayerEffects.Current.AddTimedEffect(effect.data,
        Evaluate(effect.power, activations, power), duration, isMasterTrigger ? effectKey : "");

    public class Effect
    {
        [Description("its name")] public EffectData.Reference data;
        [Description("the effect's power as a formula; L is the player's level, AC the number of earlier calls, P the power of the call")]
        public Expression power = new();
    }
}
