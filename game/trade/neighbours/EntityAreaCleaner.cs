/*
 * Runs a coroutine on the view object while the view is enabled, which keeps triggering a random
 * idle animation.
 */
namespace Vantor.Game;

/// <summary>A worker who stands and plays its idle animations, each of them three times.</summary>
public class EntityAreaCleaner : EntityTemporary
{
    Coroutine routine;

    public override void OnViewEnable() => routine = ViewObject.StartCoroutineSafe(Work(GetViewComponentInChildren<UnitAppearance>()));

    public override void OnViewDisable()
    {
        if (ViewObject != null)
            ViewObject.StopCoroutine(ref routine);
    }

    static IEnumerator Work(UnitAppearance unitAppearance)
    {
        while (unitAppearance != null && unitAppearance.IdleAnimationStates.Count > 0)
        {
            unitAppearance.TriggerState(unitAppearance.IdleAnimationStates.GetRandom().Hash, false);
            // The frame's pause lets the triggered state begin before its time is read; a time of
            // 2 then gives a wait of 6 seconds.
            yield return null;
            yield return Yield.Seconds(unitAppearance.CurrentAnimationTime * 3);
        }
    }
}
