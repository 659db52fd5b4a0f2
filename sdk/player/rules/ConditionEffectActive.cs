/*
 * Reads the combined value in PlayerEffects again whenever an effect of whatever kind starts or
 * finishes, so the event's argument is ignored.
 */
namespace Vantor.SDK;

/// <summary>True while the player has an effect.</summary>
public class ConditionEffectActive : ConditionPlayer
{
    [Stored, Description("the name of the effect")] EffectData.Reference bonus;

    protected override void OnLoaded(Player player)
    {
        PlayerEffects.OnEffectStart += Check;
        PlayerEffects.OnEffectFinish += Check;
        // The events only report later changes, so the state at load is read here.
        Check(null);
    }

    protected override void OnUnloaded(Player player)
    {
        PlayerEffects.OnEffectStart -= Check;
        PlayerEffects.OnEffectFinish -= Check;
    }

    void Check(EffectData changed)
    {
        var effect = bonus.Entry;
        IsTrue = effect != null && effect.IsActive;
    }
}
