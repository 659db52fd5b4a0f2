/*
 * Is valid while the camera's restrictions lack the UI flag; between Subscribe and Unsubscribe,
 * each restriction update triggers CallConditionModified.
 */
namespace Vantor.SDK;

/// <summary>Queued calls wait until nobody restricts the interface.</summary>
public class QueueConditionRestrictions : Delay.Condition
{
    public override bool IsValid => (GameCamera.GetRestrictions() & GameCamera.Restrictions.UI) == 0;

    public override void Subscribe() => GameCamera.OnUpdateRestrictions += CallConditionModified;

    public override void Unsubscribe() => GameCamera.OnUpdateRestrictions -= CallConditionModified;
}
