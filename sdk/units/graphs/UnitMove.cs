namespace Vantor.SDK;

/// <summary>Walks a unit to a point. It fails when the unit stands there already or refuses to walk.</summary>
public class UnitMove : GraphAction<Unit>
{
    const float MoveStopThresholdSqr = 0.04f;

    public GraphValue<Vector3> Position = Vector3.Zero;

    [Description("the unit speeds up and slows down over this distance at both ends; 0 for an even speed")]
    public GraphValue<float> EaseDistance = 0f;

    [Description("the share of its speed with which it starts and ends")]
    public float EaseSpeedMultiplier = 0.25f;

    Vector3 startPosition;
    float startSpeed;

    public override string info => $"Unit Move To: {Position}";

    bool IsEased => EaseDistance.Value > 0;

    protected override void OnExecute()
    {
        (startPosition, startSpeed) = (agent.Transform.Position, agent.Speed);
        if (Vector3.DistanceSquared(startPosition, Position.Value) <= MoveStopThresholdSqr)
        {
            agent.Stop();
            End(false);
        }
        else if (!agent.Move(Position.Value))
            End(false);
    }

    protected override void OnUpdate()
    {
        if (agent == null || !agent.IsMoveRoutineActive)
            End(agent != null);
        else if (IsEased)
        {
            var line = Position.Value - startPosition;
            var gone = Vector3.Dot(agent.Transform.Position - startPosition, Maths.Normalize(line));
            var length = MathF.Max(line.Length() - Unit.MoveStopThreshold, 0.1f);
            var share = Math.Clamp(MathF.Min(gone, length - gone) / EaseDistance.Value, 0, 1);
            agent.Speed = startSpeed * float.Lerp(EaseSpeedMultiplier, 1, share);
        }
    }

    protected override void OnStop()
    {
        if (IsEased && agent != null)
            agent.Speed = startSpeed;
    }
}
