using nkast.Aether.Physics2D.Dynamics;

namespace Vantor.Engine;

/// <summary>The simulation of all <see cref="Body2D"/> components, in the world's x-y plane. It does nothing while there are none.</summary>
public static class World2D
{
    internal static readonly List<Body2D> Bodies = [];
    internal static readonly List<Shape2D> Shapes = [];
    internal static readonly List<Hinge2D> Hinges = [];

    static readonly List<Shape2D> found = [];
    static readonly int[] ignoredLayers = new int[32];
    static SolverIterations iterations = new() { VelocityIterations = 12, PositionIterations = 8, TOIVelocityIterations = 8, TOIPositionIterations = 20 };
    static World? world;
    static Body? ground;
    static bool mustWake;

    /// <summary>While false, bodies stand still. Fixed steps of components and coroutines go on.</summary>
    public static bool Running { get; set; } = true;

    /// <summary>The number of steps that have been simulated.</summary>
    public static int Steps { get; private set; }

    internal static World World => world ??= NewWorld();

    /// <summary>The body to which hinges without a second body are attached.</summary>
    internal static Body Ground => ground ??= World.CreateBody();

    /// <summary>Replaces the list's contents with all shapes at a point, triggers included, front (lowest z) first.</summary>
    public static void At(Vector2 point, List<Shape2D> into) => Collect(point, 0, into);

    /// <summary>Fills the buffer with the shapes that touch a circle, front first, and returns how many it wrote.</summary>
    public static int InCircle(Vector2 center, float radius, Shape2D?[] buffer)
    {
        Collect(center, radius, found);
        int count = Math.Min(found.Count, buffer.Length);
        for (int i = 0; i < count; i++)
            buffer[i] = found[i];
        found.Clear();
        return count;
    }

    /// <summary>Lets two shapes pass through each other, or collide again.</summary>
    public static void Ignore(Shape2D a, Shape2D b, bool ignore = true)
    {
        a.Ignore(b, ignore);
        b.Ignore(a, ignore);
    }

    /// <summary>Lets the shapes of two collision layers pass through each other, or collide again.</summary>
    public static void IgnoreLayers(int a, int b, bool ignore = true)
    {
        ignoredLayers[a] = ignore ? ignoredLayers[a] | 1 << b : ignoredLayers[a] & ~(1 << b);
        ignoredLayers[b] = ignore ? ignoredLayers[b] | 1 << a : ignoredLayers[b] & ~(1 << a);
        foreach (var shape in Shapes)
            shape.Refilter();
    }

    /// <summary>Simulates one fixed step, whether or not the world is running.</summary>
    public static void Step()
    {
        if (Bodies.Count == 0)
            return;
        foreach (var body in Bodies)
            body.BeforeStep();
        foreach (var shape in Shapes)
            shape.BeforeStep();
        foreach (var hinge in Hinges)
            hinge.BeforeStep();
        foreach (var body in Bodies)
            body.ApplyForces(mustWake);
        mustWake = false;
        World.Step(FrameTime.StepLength, ref iterations);
        World.ClearForces();
        foreach (var body in Bodies)
            body.AfterStep();
        Steps++;
    }

    /// <summary>
    /// Simulates two circles that nobody sees. The first step of a program compiles much code and takes a frame; any thread may do that ahead.
    /// </summary>
    public static void WarmUp()
    {
        var trial = new World();
        for (int i = 0; i < 2; i++)
            trial.CreateCircle(1, 1, new(i, 0), BodyType.Dynamic);
        trial.Step(FrameTime.StepLength);
    }

    /// <summary>Call this after a change that may have taken the support from under a sleeping body.</summary>
    internal static void WakeAll() => mustWake = true;

    internal static void Remove(Body2D body)
    {
        Bodies.Remove(body);
        WakeAll();
        // A new world for the next scene makes its results independent of what was simulated before.
        if (Bodies.Count == 0)
            (world, ground) = (null, null);
    }

    static World NewWorld()
    {
        var made = new World(nkast.Aether.Physics2D.Common.Vector2.Zero);
        made.ContactManager.ContactFilter = static (a, b) => Collide((Shape2D)a.Tag, (Shape2D)b.Tag);
        return made;
    }

    static bool Collide(Shape2D a, Shape2D b) => (ignoredLayers[a.Layer] & 1 << b.Layer) == 0 && !a.Ignores(b);

    static void Collect(Vector2 center, float radius, List<Shape2D> into)
    {
        into.Clear();
        foreach (var shape in Shapes)
        {
            if (shape.Distance(center) > radius)
                continue;
            int at = into.Count;
            while (at > 0 && into[at - 1].Transform.Position.Z > shape.Transform.Position.Z)
                at--;
            into.Insert(at, shape);
        }
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Start()
    {
        GameLoop.Add(FramePhase.Bodies, 0, static () =>
        {
            if (Running)
                Step();
        });
        // Steps and frames have different rates. Bodies are drawn between their last two steps, and put back after the drawing.
        GameLoop.Add(FramePhase.Layout, int.MinValue, static () =>
        {
            if (!Running)
                return;
            foreach (var body in Bodies)
                body.ShowBetweenSteps(FrameTime.StepFraction);
        });
        GameLoop.Add(FramePhase.Drawing, int.MaxValue, static () =>
        {
            foreach (var body in Bodies)
                body.ShowLastStep();
        });
    }
}
