namespace Vantor.SDK;

/// <summary>Turns a unit toward an object or to one side of the screen.</summary>
public class UnitTurn : GraphAction<Unit>
{
    public enum Direction
    {
        Left = 0,
        Right = 1,
    }

    [Description("turns to TurnDirection, not toward Target")]
    public bool Manually;

    public GraphValue<Direction> TurnDirection = Direction.Left;
    public GraphValue<Transform> Target = new();

    public override string info => $"Unit TurnTo {(Manually ? TurnDirection : Target)}";

    protected override void OnExecute()
    {
        if (Manually)
            agent.Appearance?.Reverted = TurnDirection.Value == Direction.Right;
        else if (Target.Value == null)
            End(false);
        else
            agent.Appearance?.TurnToward(Target.Value.Position);
    }

    protected override void OnUpdate()
    {
        if (agent == null || agent.Appearance is not { IsMoving: true })
            End(true);
    }
}
