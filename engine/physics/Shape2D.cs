using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common.Decomposition;
using nkast.Aether.Physics2D.Dynamics;
using SolverVector = nkast.Aether.Physics2D.Common.Vector2;
using Vertices = nkast.Aether.Physics2D.Common.Vertices;

namespace Vantor.Engine;

/// <summary>
/// A 2D collider. It belongs to the nearest <see cref="Body2D"/> on or above its object; without one it is only found by queries.
/// Set its fields before its first step. It follows later changes of position and scale by itself.
/// </summary>
public abstract class Shape2D : SceneComponent
{
    /// <summary>The solver keeps polygons this much farther from other shapes than their edges are.</summary>
    const float Skin = 0.01f;

    [Description("a trigger is found by queries and pushes nothing")]
    public bool IsTrigger;

    [Description("the collision layer, 0 to 31; World2D.IgnoreLayers says which layers pass through each other")]
    public int Layer;

    public float Friction = 0.4f;

    [Description("the part of its speed that it keeps when it bounces")]
    public float Bounce;

    readonly List<Fixture> fixtures = [];
    readonly List<Shape2D> ignored = [];
    Body? builtOn;
    Matrix4x4 builtWith;
    uint stampSeen;

    /// <summary>The body that this shape is part of, or null.</summary>
    public Body2D? Body => field != null ? field : field = SceneObject.GetAbove<Body2D>(true);

    /// <summary>The corners in local space. The shape covers them and everything within <see cref="Margin"/> of the lines between them.</summary>
    protected abstract int CornerCount { get; }
    protected abstract Vector2 Corner(int index);
    protected abstract float Margin { get; }

    /// <summary>True if the last corner is joined to the first and the inside is solid.</summary>
    protected abstract bool IsClosed { get; }

    /// <summary>The distance from a point of the world to the shape's outline. It is negative inside.</summary>
    public float Distance(Vector2 point)
    {
        var toWorld = Transform.LocalToWorld;
        Span<Vector2> corners = stackalloc Vector2[CornerCount];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = Vector2.Transform(Corner(i), toWorld);
        return Outline2D.Distance(corners, IsClosed, point) - Margin * ScaleOf(toWorld);
    }

    protected override void WhenEnabled() => World2D.Shapes.Add(this);

    protected override void WhenDisabled()
    {
        World2D.Shapes.Remove(this);
        RemoveFixtures();
    }

    protected override void WhenDestroyed()
    {
        foreach (var other in ignored)
            other.ignored.Remove(this);
    }

    internal bool Ignores(Shape2D other) => ignored.Contains(other);

    internal void Ignore(Shape2D other, bool ignore)
    {
        ignored.Remove(other);
        if (ignore)
            ignored.Add(other);
        Refilter();
    }

    internal void Refilter()
    {
        // Setting the group makes the solver test the fixture's pairs again; each fixture needs a change for that.
        foreach (var fixture in fixtures)
        {
            fixture.CollisionGroup = -1;
            fixture.CollisionGroup = 0;
        }
        World2D.WakeAll();
    }

    /// <summary>Drops the fixtures if they are on a body that leaves the world.</summary>
    internal void Release(Body body)
    {
        if (builtOn == body)
            RemoveFixtures();
    }

    internal void BeforeStep()
    {
        if (IsTrigger || (builtOn is not null && stampSeen == Transform.WorldStamp))
            return;
        var body = Body;
        if (body == null || body.Simulated is not { } simulated)
            return;
        stampSeen = Transform.WorldStamp;
        var toBody = Transform.LocalToWorld * body.WorldToBody;
        if (builtOn is not null && IsNear(toBody, builtWith))
            return;
        RemoveFixtures();
        (builtOn, builtWith) = (simulated, toBody);
        AddFixtures();
        body.ShapesChanged();
    }

    static float ScaleOf(in Matrix4x4 m) => MathF.Max(new Vector2(m.M11, m.M12).Length(), new Vector2(m.M21, m.M22).Length());

    static bool IsNear(in Matrix4x4 a, in Matrix4x4 b) =>
        new Vector4(a.M11 - b.M11, a.M12 - b.M12, a.M21 - b.M21, a.M22 - b.M22).Length() <= 1e-3f * ScaleOf(a)
        && new Vector2(a.M41 - b.M41, a.M42 - b.M42).Length() < 1e-3f;

    void AddFixtures()
    {
        float margin = Margin * ScaleOf(builtWith);
        var corners = new Vertices(CornerCount);
        for (int i = 0; i < CornerCount; i++)
        {
            var corner = Vector2.Transform(Corner(i), builtWith);
            corners.Add(new(corner.X, corner.Y));
        }
        if (margin > Skin)
            AddMargin(corners, margin);
        if (!IsClosed || corners.Count < 3 || corners.GetArea() < Skin * Skin)
            return;
        corners.ForceCounterClockWise();
        foreach (var piece in Triangulate.ConvexPartition(corners, TriangulationAlgorithm.Bayazit))
            Add(new PolygonShape(piece, 1));
    }

    void AddMargin(Vertices corners, float margin)
    {
        for (int i = 0; i < corners.Count; i++)
        {
            SolverVector from = corners[i], to = corners.NextVertex(i);
            if (corners.IndexOf(from) == i)
                Add(new CircleShape(margin, 1) { Position = from });
            float length = (to - from).Length();
            if (length < Skin || (!IsClosed && i == corners.Count - 1))
                continue;
            var side = new SolverVector(from.Y - to.Y, to.X - from.X) * ((margin - Skin) / length);
            Add(new PolygonShape(new Vertices([from - side, to - side, to + side, from + side]), 1));
        }
    }

    void Add(Shape shape)
    {
        var fixture = new Fixture(shape) { Tag = this, Friction = Friction, Restitution = Bounce };
        builtOn!.Add(fixture);
        fixtures.Add(fixture);
    }

    void RemoveFixtures()
    {
        if (builtOn is null)
            return;
        foreach (var fixture in fixtures)
            builtOn.Remove(fixture);
        fixtures.Clear();
        builtOn = null;
        if (Body != null)
            Body.ShapesChanged();
    }
}
