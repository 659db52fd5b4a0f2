/*
 * Moves a unit either behind a navigation agent or in straight lines. InitEarly fetches the agent,
 * which only plans: MoveStart gives it a destination, each MoveStep makes the unit follow it, and
 * MoveStop puts it back where the unit stands. Flags set in MoveStart decide how the steps of that
 * leg behave. The shared list of units serves avoidance here and the search for standing room.
 */
namespace Vantor.SDK;

/// <summary>A unit that walks around buildings and water, and keeps clear of other town units.</summary>
public class TownUnit : Unit
{
    /// <summary>Two bodies touch when they are this part of the sum of their sizes apart.</summary>
    const float BodyShare = 0.22f;

    /// <summary>The enabled town units that others keep clear of.</summary>
    public static readonly List<Unit> Units = [];

    [Description("a navigation agent finds its way; otherwise it walks in straight lines")]
    public bool MoveAroundWithNavigator = true;

    [Description("it stays where it is when there is no way; otherwise it then walks straight")]
    public bool BreakMoveOnNoDestination;

    [Description("other walkers take it into account")] public bool IncludeInAvoidanceList = true;

    NavAgent navAgent;
    int originalObstacleAvoidance;
    bool navMeshAgentIsUsed, isLegBroken, isBlocked;

    public bool LocalAvoidaneDisabled
    {
        // Zero means no avoidance. Switching it on again restores the value read when InitEarly
        // first fetched the agent.
        get => navAgent == null || navAgent.Avoidance == 0;
        set
        {
            if (navAgent != null)
                navAgent.Avoidance = value ? 0 : originalObstacleAvoidance;
        }
    }

    /// <summary>
    /// The agent counts as active while its path is pending, while it is beyond its stopping
    /// distance, or while it has a path and moves at 0.1 or faster, which squared is 0.01.
    /// </summary>
    public bool NavMeshAgentIsActive => navAgent != null && navAgent.IsOnMesh
        && (navAgent.PathPending || navAgent.RemainingDistance > navAgent.StoppingDistance || (navAgent.HasPath && navAgent.Velocity.LengthSquared() >= 0.01f));

    public override bool IsPaused
    {
        set
        {
            base.IsPaused = value;
            // The agent would otherwise walk on without the unit.
            if (navMeshAgentIsUsed && value)
                navAgent.Stop();
            else if (navMeshAgentIsUsed)
                navAgent.Release();
        }
    }

    /// <summary>
    /// False until InitEarly has fetched the agent, so code behind this check may use navAgent
    /// without a null test.
    /// </summary>
    bool UsesAgent => MoveAroundWithNavigator && navAgent != null;

    public override void InitEarly()
    {
        if (!MoveAroundWithNavigator)
            return;
        // The handlers are attached only with the first fetch, so a repeated call does not
        // subscribe them twice.
        if (navAgent == null)
        {
            navAgent = SceneObject.GetComponentForced<NavAgent>();
            originalObstacleAvoidance = navAgent.Avoidance;
            navAgent.GroundChanged += LeaveBlockedGround;
            navAgent.PathLost += OnPathLost;
        }
        (navAgent.MovesObject, navAgent.TurnsObject) = (false, false);
        (navAgent.Speed, navAgent.Radius) = (Speed, Size * 0.5f);
        // A find or a neighbour that is placed between trees must not spend its life there.
        if (NavAgent.SampleWide(Transform.Position, navAgent.Reach, navAgent.AreaMask, out var point))
            Transform.Position = point;
    }

    /// <summary>
    /// Without an agent, or before a grid is published, each point counts as reachable.
    /// </summary>
    public override bool CanReach(Vector3 point) => !UsesAgent || (NavGrid.Current?.AreConnected(Transform.Position, point, navAgent.AreaMask) ?? true);

    protected override bool CanRest(Vector3 point) => CanReach(point) && (!UsesAgent || StandingRoom.IsFree(point, this));

    protected override Vector3 FindRoom(Vector3 point) => UsesAgent ? StandingRoom.Near(point, this) : point;

    public override void MoveStart(Vector3 destination)
    {
        // A unit at rest first warps the agent to itself, so that the path begins there; one in
        // motion skips this. If the warp or the destination fails, the leg goes on without the
        // agent.
        navMeshAgentIsUsed = UsesAgent && (!Maths.Same(MoveVector, Vector3.Zero) || navAgent.Warp(Transform.Position)) && navAgent.SetDestination(destination);
        if (navMeshAgentIsUsed && !IsPaused)
            navAgent.Release();
        else if (UsesAgent)
            navAgent.Stop();
        (isBlocked, isLegBroken) = (false, UsesAgent && !navMeshAgentIsUsed && BreakMoveOnNoDestination);
        if (isLegBroken)
            OnPathLost();
        base.MoveStart(destination);
    }

    public override bool MoveStep(Vector3 destination, float speed)
    {
        // A broken leg reports arrival at once, so the unit stays put. A blocked one reports false
        // without a step and can go on once DoLocalAvoidance clears the flag.
        if (!navMeshAgentIsUsed)
            return isLegBroken || (!isBlocked && base.MoveStep(destination, speed));
        navAgent.Speed = speed;
        // The base's result is ignored because this step aims at the agent's next position, not at
        // the destination.
        base.MoveStep(navAgent.NextPosition.SetY(0), navAgent.Velocity.Length());
        // The limit is squared: the leg ends within about 0.14 of the destination, or earlier when
        // the agent is no longer active.
        return !NavMeshAgentIsActive || Vector3.DistanceSquared(Transform.Position, destination) < 0.02f;
    }

    public override void MoveStop()
    {
        // Others step around the agent, so it must stand where the unit does.
        if (UsesAgent)
            navAgent.Warp(Transform.Position);
        (navMeshAgentIsUsed, isLegBroken) = (false, false);
        base.MoveStop();
    }

    public override List<Unit> GetOthers() => Units;

    /// <summary>An animal of a yard stops in front of another one. The agents of all other units find their way past each other.</summary>
    public override (bool IsBlocked, float Distance) DoLocalAvoidance(List<Unit> others)
    {
        // MoveStep reads this flag later, so it is worked out afresh on each call.
        isBlocked = false;
        if (!UsesAgent)
            foreach (var other in others)
                isBlocked |= IsInTheWay(other);
        return (isBlocked, -1);
    }

    protected override void WhenEnabled()
    {
        if (IncludeInAvoidanceList)
            Units.Add(this);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Units.Remove(this);
    }

    bool FindOpenGround(out Vector3 point) => NavAgent.Sample(Transform.Position, navAgent.Height * 2, navAgent.AreaMask, out point);

    void OnPathLost()
    {
        if (!ChoosesItsGoals)
            Complain("finds no way to its destination");
    }

    bool IsInTheWay(Unit other)
    {
        if (other == this || other.Transform.Parent != Transform.Parent)
            return false;
        // Only units under the same parent get this far. Two of size 1 have a room of 2 * 0.22 =
        // 0.44. With a MoveVector of length 1, the other blocks when it is nearer than that and
        // within 60 degrees of the way ahead.
        var offset = other.Transform.Position - Transform.Position;
        var (distance, room) = (offset.Length(), (Size + other.Size) * BodyShare);
        return distance < room && Vector3.Dot(offset, MoveVector) > distance * 0.5f;
    }

    /// <summary>Something may have been built where the unit stands.</summary>
    void LeaveBlockedGround()
    {
        // A unit on a straight walk is left alone, and so is one whose nearest open ground is
        // where it already stands.
        if (!UsesAgent || (IsMoving && !navMeshAgentIsUsed) || !FindOpenGround(out var point) || point == Transform.Position)
            return;
        point = StandingRoom.Near(point, this);
        Transform.Position = point;
        navAgent.Warp(point);
        Effects.Play(point, "DustSmall");
        // The path has to be found again from the new place.
        if (navMeshAgentIsUsed && !navAgent.SetDestination(RestingPlace))
            OnPathLost();
    }
}
