namespace Vantor.SDK;

/// <summary>Queued calls wait while the player moves an object of the map.</summary>
public class QueueConditionMap : Delay.Condition
{
    public override bool IsValid => Map.CurrentMode != Map.MapControlMode.Drag;

    public override void Subscribe() => Map.OnModeChanged += CheckMap;

    public override void Unsubscribe() => Map.OnModeChanged -= CheckMap;

    void CheckMap(Map.MapControlMode mode)
    {
        if (mode != Map.MapControlMode.Drag)
            CallConditionModified();
    }
}
