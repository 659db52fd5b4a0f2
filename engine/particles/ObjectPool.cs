/*
 * Keeps a stack of idle copies for each template name and a record of those handed out. Both Spawn
 * methods end in HandOut, which takes an idle copy or clones a new one, places it, activates it
 * and tells its IPooled components. Despawn goes the other way: it tells them, deactivates the
 * object and pushes it back. Delayed returns wait in a list that all pools share, until ReturnDue
 * passes them to Despawn.
 */
namespace Vantor.Engine;

/// <summary>Reuses copies of templates instead of creating and destroying them.</summary>
public sealed class ObjectPool : SceneComponent
{
    /// <summary>
    /// An object waiting here still counts as spawned. If it has several entries, the earliest
    /// takes effect, since Despawn then removes the others.
    /// </summary>
    static readonly List<(SceneObject Instance, ObjectPool Pool, Transform? Parent, double Due)> leaving = [];

    [Description("the templates that can be spawned by name")]
    public List<SceneObject> Templates = [];
    [Description("returned objects move below the pool; otherwise they stay where they are")]
    public bool Reparent = true;
    [Description("the name to find it by, when it is not that of its object")]
    public string Name = "";

    readonly Dictionary<string, (SceneObject Template, Stack<SceneObject> Idle)> kinds = [];
    readonly Dictionary<SceneObject, string> spawned = [];

    static ObjectPool() => GameLoop.Add(FramePhase.Motion, 100, ReturnDue);

    public string PoolName => Name.Length > 0 ? Name : ObjectName;

    public bool Has(string templateName) => Kind(templateName) != null;

    /// <summary>Registers a template under its name and creates some copies in advance.</summary>
    public void Add(SceneObject template, int preload = 0)
    {
        if (!kinds.TryGetValue(template.ObjectName, out var kind) || kind.Template == null)
            kinds[template.ObjectName] = kind = (template, new Stack<SceneObject>());
        // The preload is a minimum of idle copies, not a number to add: with 3 idle, a preload of
        // 5 makes 2 more.
        while (kind.Idle.Count < preload)
            kind.Idle.Push(template.Clone(Transform, active: false));
    }

    /// <summary>
    /// Returns an active copy of the template at a world position. The default rotation is the identity, and the default parent is the pool.
    /// </summary>
    public SceneObject? Spawn(SceneObject? template, Vector3 position = default, Quaternion? rotation = null, Transform? parent = null)
    {
        if (template == null)
            return null;
        // Templates are told apart by name alone, so one already registered under this name is
        // used instead.
        if (Kind(template.ObjectName) == null)
            Add(template);
        return HandOut(template.ObjectName, position, rotation, parent);
    }

    /// <summary>Spawns a template by its name. For an unknown name, logs it and returns null.</summary>
    public SceneObject? Spawn(string templateName, Vector3 position = default, Quaternion? rotation = null, Transform? parent = null)
    {
        if (Kind(templateName) != null)
            return HandOut(templateName, position, rotation, parent);
        EngineLog.Warning($"The pool '{PoolName}' has no template '{templateName}'.", this);
        return null;
    }

    public bool IsSpawned(SceneObject? instance) => instance != null && spawned.ContainsKey(instance);

    protected override void WhenCreated() => Pools.Remember(this);

    /// <summary>Takes an object back after a delay in game seconds. Ignores objects that this pool did not spawn or has taken back already.</summary>
    public void Despawn(SceneObject? instance, float delay = 0, Transform? parent = null)
    {
        if (instance == null || !spawned.TryGetValue(instance, out var name))
            return;
        if (delay > 0)
        {
            leaving.Add((instance, this, parent, FrameTime.ExactNow + delay));
            return;
        }
        // Done before the callbacks, so that a Despawn called from OnDespawned finds nothing and
        // returns.
        spawned.Remove(instance);
        // Drops waiting returns of this object, which could otherwise cut short its next use.
        for (int i = leaving.Count - 1; i >= 0; i--)
            if (ReferenceEquals(leaving[i].Instance, instance))
                leaving.RemoveAt(i);
        Tell(instance, static (one, _) => one.OnDespawned());
        // A callback may have destroyed the object, which then must not get into the idle stack.
        if (instance == null)
            return;
        instance.SetActive(false);
        if (parent != null)
            instance.Transform.SetParent(parent, false);
        else if (Reparent)
            instance.Transform.SetParent(Transform, false);
        kinds[name].Idle.Push(instance);
    }

    (SceneObject Template, Stack<SceneObject> Idle)? Kind(string name)
    {
        if (kinds.TryGetValue(name, out var kind) && kind.Template != null)
            return kind;
        foreach (var template in Templates)
            if (template != null && template.ObjectName == name)
            {
                Add(template);
                return kinds[name];
            }
        return null;
    }

    SceneObject HandOut(string name, Vector3 position, Quaternion? rotation, Transform? parent)
    {
        var (template, idle) = kinds[name];
        SceneObject? instance = null;
        while (instance == null && idle.Count > 0)
            instance = idle.Pop(); // skips instances that were destroyed meanwhile
        if (instance == null)
        {
            instance = template.Clone(null, active: false);
            // Destroyed objects do not leave through Despawn, so their keys are swept out here.
            // Dictionary allows Remove while it is enumerated.
            foreach (var one in spawned.Keys)
                if (one == null)
                    spawned.Remove(one!);
        }
        // Below an inactive pool the copy would stay inactive too, so there it gets no parent.
        if (parent == null && SceneObject.ActiveInTree)
            parent = Transform;
        var place = instance.Transform;
        // The parent comes first, because a change of parent after placing would move the object.
        // The scale is reset because an earlier use may have changed it.
        place.SetParent(parent, false);
        place.LocalScale = template.Transform.LocalScale;
        place.Position = position;
        place.Rotation = rotation ?? Quaternion.Identity;
        // Recorded before activation, so that callbacks from here on can already despawn the
        // object.
        spawned[instance] = name;
        instance.SetActive(true);
        Tell(instance, static (one, pool) => one.OnSpawned(pool));
        return instance;
    }

    void Tell(SceneObject instance, Action<IPooled, ObjectPool> what)
    {
        foreach (var one in instance.GetAll<IPooled>())
            try { what(one, this); }
            catch (Exception e) { EngineLog.Exception(e, instance); }
    }

    static void ReturnDue()
    {
        for (int i = leaving.Count - 1; i >= 0; i--)
        {
            // Callbacks in Despawn can remove further entries, so the index may lie past the end
            // by now.
            if (i >= leaving.Count || leaving[i].Due > FrameTime.ExactNow)
                continue;
            var (instance, pool, parent, _) = leaving[i];
            leaving.RemoveAt(i);
            if (pool != null)
                pool.Despawn(instance, 0, parent);
        }
    }
}
