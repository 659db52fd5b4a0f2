namespace Cloverfold.Tests;

/// <summary>Records its callbacks as "name callback", and can run an action in each.</summary>
public class Probe : SceneComponent
{
    public static readonly List<string> Log = [];
    public static readonly Dictionary<string, Action<Probe>> Do = [];

    /// <summary>What was written since the last call.</summary>
    public static string Take()
    {
        var all = string.Join(", ", Log);
        Log.Clear();
        return all;
    }

    /// <summary>Creates an inactive object with a probe below a parent.</summary>
    public static Probe Asleep(string name, Probe parent = null, Type type = null)
    {
        var thing = SceneObject.MakeAsleep(name);
        if (parent != null)
            thing.Transform.Parent = parent.Transform;
        return (Probe)thing.Add(type ?? typeof(Probe));
    }

    public void WakeUp() => SceneObject.MoveTo(new Scene(SceneTree.Active));

    void Note(string callback)
    {
        var line = $"{ObjectName} {callback}";
        Log.Add(line);
        if (Do.TryGetValue(line, out var act))
            act(this);
    }

    protected override void WhenCreated() => Note("created");
    protected override void WhenEnabled() => Note("enabled");
    protected override void WhenStarted() => Note("started");
    protected override void EveryFrame() => Note("frame");
    protected override void WhenDisabled() => Note("disabled");
    protected override void WhenDestroyed() => Note("destroyed");
}

[UpdateOrder(-5)]
public class EarlyProbe : Probe;
