/*
 * Boost walks the board and shortens the wait of each piece by the stored seconds, where StateAs
 * gives null for a piece without a DelayState and the null check skips it.
 */
namespace Vantor.Game;

/// <summary>Shortens the wait of every resting piece on the board.</summary>
public class ToolBoxSpeedUpBoosterElement : BoosterElement
{
    [Stored, Description("in seconds")] int speedUpTime;

    public ToolBoxSpeedUpBoosterElement() { }

    public ToolBoxSpeedUpBoosterElement(IElement element, int speedUpTime) : base(element) => this.speedUpTime = speedUpTime;

    public int SpeedUpTime => speedUpTime;

    public override IElement Clone() => new ToolBoxSpeedUpBoosterElement(this, speedUpTime);

    protected override void Boost()
    {
        foreach (var element in Board)
            element.StateAs<DelayState>()?.SpeedUp(speedUpTime);
    }
}
