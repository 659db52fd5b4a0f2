namespace Vantor.SDK;

/// <summary>
/// Gives one step each day at a fixed time. If today's time has passed when the count falls, that step comes at once, unless it was given before.
/// </summary>
public class TimerUpkeep : RegeneratedItemController
{
    const int Day = 86400, MostEarly = Day / 3;

    protected override int Period => Day;

    public override JsonObject Serialize() => new(base.Serialize()) { ["n"] = stepAfterLast };

    public override void Deserialize(JsonObject data)
    {
        base.Deserialize(data);
        stepAfterLast = data.Get<Moment>("n");
    }

    protected override long GetFirstStep() => Math.Max(Clocks.time - Clocks.time % Day + TimeUpkeep, stepAfterLast);

    // A clock is rarely set back by whole days. The step then comes at the fixed time that follows, or at one a few hours before.
    protected override long Align(long time) => time - MostEarly + ((TimeUpkeep - time + MostEarly) % Day + Day) % Day;
}
