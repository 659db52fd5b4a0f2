namespace Vantor.SDK;

/// <summary>Gives one step each day at a fixed time. If today's time has passed when the count falls, that step comes at once.</summary>
public class TimerUpkeep : RegeneratedItemController
{
    const int Day = 86400;

    protected override int Period => Day;

    protected override long GetFirstStep() => Clocks.time - Clocks.time % Day + TimeUpkeep;

    protected override long GetStepAfterSetBack() => GetFirstStep() is var today && today > Clocks.time ? today : today + Day;
}
