namespace Vantor.SDK;

/// <summary>Gives one step in each period, counted from the moment when the count fell below the target.</summary>
public class TimeoutUpkeep : RegeneratedItemController
{
    protected override int Period => TimeUpkeep;

    protected override long GetFirstStep() => Clocks.time + Period;
}
