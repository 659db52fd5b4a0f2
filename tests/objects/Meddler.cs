namespace Cloverfold.Tests;

/// <summary>
/// A component that randomly shows, hides, moves, copies or destroys objects of the scene from its callbacks. It records each of its own callbacks
/// that comes out of order.
/// </summary>
public class Meddler : SceneComponent
{
    const int MostObjects = 60, MostInEachOther = 6;

    static readonly List<Meddler> all = [];
    static readonly List<SceneObject> objects = [];
    static Random dice = new(0);
    static int depth;

    int created, on, started, destroyed;

    public Meddler() => all.Add(this);

    public static List<string> Faults { get; } = [];

    /// <summary>Forgets all objects and restarts the random sequence from a seed.</summary>
    public static void Begin(int seed)
    {
        dice = new Random(seed);
        objects.Clear();
        all.Clear();
    }

    protected override void WhenCreated() => Step(created++ == 0 && destroyed == 0, "created");
    protected override void WhenEnabled() => Step(created == 1 && on++ == 0 && destroyed == 0 && SceneObject.ActiveInTree, "enabled");
    protected override void WhenStarted() => Step(started++ == 0 && on == 1, "started");
    protected override void EveryFrame() => Step(started == 1 && on == 1 && IsActiveAndEnabled, "frame");
    protected override void WhenDisabled() => Step(--on == 0 && destroyed == 0, "disabled");
    protected override void WhenDestroyed() => Step(created == 1 && on == 0 && destroyed++ == 0, "destroyed");
    protected override void WhenParentChanged() => Step(created == 1 && destroyed == 0, "parent changed");

    void Step(bool isInOrder, string callback)
    {
        if (!isInOrder)
            Faults.Add($"{ObjectName} {callback}: created {created}, on {on}, started {started}, destroyed {destroyed}");
        if (depth >= MostInEachOther || dice.Next(8) > 0)
            return;
        depth++;
        Meddle();
        depth--;
    }

    /// <summary>Performs one random action on a random object.</summary>
    public static void Meddle()
    {
        objects.RemoveAll(one => one == null);
        SceneObject target = Any(), other = Any();
        var component = target == null ? null : target.Get<Meddler>();
        switch (target == null ? 0 : dice.Next(11))
        {
            case 0 or 1 when objects.Count < MostObjects:
                Add(new SceneObject("thing", dice.Next(2) == 0 ? typeof(Meddler) : typeof(EarlyMeddler)));
                break;
            case 2 when objects.Count < MostObjects:
                Add(target.Clone(other.Transform, active: dice.Next(3) == 0 ? null : dice.Next(2) == 0));
                break;
            case 3 or 4:
                target.SetActive(!target.ActiveSelf);
                break;
            case 5 or 6 when !other.Transform.IsChildOf(target.Transform):
                target.Transform.SetParent(dice.Next(3) == 0 ? null : other.Transform, dice.Next(2) == 0);
                break;
            case 7:
                DestroyNow(target);
                break;
            case 8:
                Destroy(target, dice.Next(2) * 0.03f);
                break;
            case 9 when component != null:
                component.Enabled = !component.Enabled;
                break;
            case 10 when component != null:
                DestroyNow(component);
                break;
        }
    }

    /// <summary>Between two frames, records every component whose state does not match its object's.</summary>
    public static void CheckAll()
    {
        foreach (var one in all)
            if (one != null && !one.SceneObject.IsDoomed && one.Life == Lifetime.Alive && one.on == 1 != one.IsActiveAndEnabled)
                Faults.Add($"{one.ObjectName} is {(one.on == 1 ? "on" : "off")}, enabled {one.Enabled}, active {one.SceneObject.ActiveInTree}");
    }

    static SceneObject Any() => objects.Count == 0 ? null : objects[dice.Next(objects.Count)];

    static void Add(SceneObject top)
    {
        foreach (var place in top.GetAllBelow<Transform>(hidden: true))
            objects.Add(place.SceneObject);
    }
}

[UpdateOrder(-3)]
public sealed class EarlyMeddler : Meddler;
