namespace Vantor.SDK;

/// <summary>The waypoints between which units wander, and the ways that join them. Call <see cref="Init"/> before the first query.</summary>
public class UnitPath
{
    public enum TransitionType
    {
        Normal = 0,

        /// <summary>Leads both ways, but a walker that came over it is not sent straight back.</summary>
        MoveAlong = 1,
        OneWay = 2,
    }

    public enum FlipState : byte
    {
        Unchanged = 0,
        Right = 1,
        Left = 2,
    }

    static readonly List<UnitPathPosition> emptyList = [];

    public List<Transition> WalkPath = [];

    Dictionary<UnitPathPosition, NodeInfo> Connections = [];

    /// <summary>The waypoints in the order in which the transitions name them.</summary>
    public List<UnitPathPosition> Nodes { get; set; } = [];

    public bool IsEmtpy => WalkPath.Count == 0;

    /// <summary>Returns null for a missing or empty list.</summary>
    public static List<UnitPathPosition> GetLeastUsers(List<UnitPathPosition> list)
    {
        if (list is null or [])
            return null;
        var least = int.MaxValue;
        foreach (var position in list)
            least = Math.Min(least, position.Users);
        return list.FindAll(position => position.Users == least);
    }

    public void Init()
    {
        Nodes = new(WalkPath.Count * 2);
        Connections = [];
        foreach (var transition in WalkPath)
        {
            if (transition.Start == null || transition.End == null)
            {
                EngineLog.Error("A transition of a waypoint path lacks its start or its end.");
                continue;
            }
            InfoOf(transition.Start).Add(transition);
            var end = InfoOf(transition.End);
            if (transition.Type != TransitionType.OneWay)
                end.Add(transition);
        }
    }

    /// <summary>The waypoints to which a walker may go next. Callers must not change the list.</summary>
    public List<UnitPathPosition> GetConnections(UnitPathPosition current, UnitPathPosition previous)
    {
        if (current == null || !Connections.TryGetValue(current, out var info))
            return emptyList;
        if (!info.IsDynamic)
            return info.Connections;
        var found = new List<UnitPathPosition>();
        foreach (var transition in info.Transitions)
        {
            var other = transition.Start == current ? transition.End : transition.Start;
            if ((transition.Type != TransitionType.MoveAlong || other != previous) && !found.Contains(other))
                found.Add(other);
        }
        return found;
    }

    /// <summary>One of the least used neighbours, or null at a dead end.</summary>
    public UnitPathPosition GetNext(UnitPathPosition current, UnitPathPosition previous)
    {
        if (current == null)
            return IsEmtpy ? previous : GetFirst();
        return GetLeastUsers(GetConnections(current, previous))?.GetRandom();
    }

    public List<UnitPathPosition> GetLeastUsers() => GetLeastUsers(Nodes);

    public UnitPathPosition GetRandom() => Nodes.GetRandom();

    public UnitPathPosition GetFirst() => IsEmtpy ? null : WalkPath[0].Start;

    public UnitPathPosition GetNearest(Vector3 position)
    {
        UnitPathPosition nearest = null;
        foreach (var node in Nodes)
            if (nearest == null || Vector3.DistanceSquared(node.Center, position) < Vector3.DistanceSquared(nearest.Center, position))
                nearest = node;
        return nearest;
    }

    /// <summary>The first waypoint whose rectangle contains the point, or null.</summary>
    public UnitPathPosition GetOverlapping(Vector3 position)
    {
        foreach (var node in Nodes)
        {
            var local = node.Transform.ToLocal(position);
            if (MathF.Abs(local.X) <= node.Size.X / 2 && MathF.Abs(local.Z) <= node.Size.Y / 2)
                return node;
        }
        return null;
    }

    NodeInfo InfoOf(UnitPathPosition position)
    {
        if (!Connections.TryGetValue(position, out var info))
        {
            Connections[position] = info = new NodeInfo(position);
            Nodes.Add(position);
        }
        return info;
    }

    public class Transition
    {
        [Description("Normal leads both ways, OneWay only to End; after MoveAlong a walker does not turn straight back")] public TransitionType Type;
        public UnitPathPosition Start, End;
    }

    /// <summary>An animation that a resting unit may play. In content it can be written as its name alone.</summary>
    public class AnimationState : IMadeFromText
    {
        public StringHashed AnimationName = "Idle";
        public FlipState FlipState;

        [Description("seconds that the unit rests longer after it")]
        public float DurationOffset;

        public AnimationState() { }

        public AnimationState(string name, float durationOffset = 0) => (AnimationName, DurationOffset) = (name, durationOffset);

        public string Value => AnimationName;
        public int Hash => AnimationName;

        public static implicit operator string(AnimationState state) => state?.Value;
        public static implicit operator int(AnimationState state) => state?.Hash ?? -1;
        public static explicit operator AnimationState(string name) => new(name);

        public override string ToString() => Value;

        void IMadeFromText.MakeFromText(string text) => AnimationName = text;
    }

    class NodeInfo(UnitPathPosition owner)
    {
        public UnitPathPosition Owner => owner;

        /// <summary>A neighbour that two transitions lead to is listed twice, and so is chosen twice as often.</summary>
        public List<UnitPathPosition> Connections { get; } = [];

        public List<Transition> Transitions { get; } = [];

        /// <summary>The neighbours depend on where the walker came from.</summary>
        public bool IsDynamic { get; private set; }

        public void Add(Transition transition)
        {
            Transitions.AddOnce(transition);
            IsDynamic |= transition.Type == TransitionType.MoveAlong;
            Connections.Add(transition.Start == Owner ? transition.End : transition.Start);
        }
    }
}
