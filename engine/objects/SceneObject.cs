#pragma warning disable VE0001 // The links of a tree stay valid while it is being destroyed.
namespace Vantor.Engine;

/// <summary>
/// An object of a scene: a name, a transform and components. On an object that is in no scene, such as a template, no callbacks run, but its fields
/// and methods work.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    readonly List<SceneComponent> components = new(4);
    string tag = "";

    /// <summary>Makes an active object at the root of the active scene.</summary>
    public SceneObject(string name, params Type[] components) : this(name, new Transform())
    {
        foreach (var type in components)
            Add(type);
        PlaceInScene();
    }

    SceneObject(string name, Transform transform)
    {
        ObjectName = name;
        Transform = transform;
        transform.BelongTo(this);
        components.Add(transform);
    }

    /// <summary>Creates an object in no scene. No callbacks run until it is placed in a scene or below an active object.</summary>
    internal static SceneObject MakeAsleep(string name, Type? transform = null) =>
        new(name, transform is null || transform == typeof(Transform) ? new Transform() : (Transform)ComponentClass.Make(transform));

    /// <summary>Creates a stand-in below an object.</summary>
    internal static SceneObject MakeStandIn(string name, SceneObject owner)
    {
        var made = MakeAsleep(name, owner.Transform.GetType());
        (made.IsStandIn, made.ActiveSelf) = (true, false);
        made.Transform.PlaceBelow(owner.Transform, false);
        return made;
    }

    /// <summary>Its transform. Interface objects have a <see cref="RectTransform"/>.</summary>
    public Transform Transform { get; private set; }

    /// <summary>The scene it is in; invalid for templates.</summary>
    public Scene Scene => new(Tree);

    /// <summary>A tag by which code can find it.</summary>
    public string Tag { get => tag; set => tag = value ?? ""; }

    /// <summary>The layer, 0 to 31, that cameras and picking select by.</summary>
    public int Layer
    {
        get;
        set
        {
            if (value is < 0 or > 31)
                throw new ArgumentOutOfRangeException(nameof(value), $"Layer {value} of \"{ObjectName}\" is not in 0 to 31.");
            if (field == value)
                return;
            field = value;
            SceneTree.Stamp++;
        }
    }

    /// <summary>Marks an object that never moves.</summary>
    public bool IsStatic { get; set; }

    /// <summary>Whether the object itself is switched on. It is active only if all its ancestors are too.</summary>
    public bool ActiveSelf { get; private set; } = true;

    /// <summary>Whether it stands for something that a layout leaves out. It can never be activated.</summary>
    public bool IsStandIn { get; private set; }

    /// <summary>True if it is in a scene, and it and all its ancestors are switched on.</summary>
    public bool ActiveInTree { get; internal set; }

    internal SceneTree? Tree => Transform.Tree;
    internal int ComponentCount => components.Count;
    internal SceneComponent At(int index) => components[index];
    internal int IndexOf(SceneComponent component) => components.IndexOf(component);

    /// <summary>True if this object or an ancestor will be destroyed at the end of the frame.</summary>
    internal bool IsDoomed
    {
        get
        {
            for (Transform? t = Transform; t is not null; t = t.ParentOrNone)
                if (t.SceneObject.Life != Lifetime.Alive)
                    return true;
            return false;
        }
    }

    /// <summary>True while the final callbacks of this object or an ancestor are running.</summary>
    internal bool IsEnding
    {
        get
        {
            for (Transform? t = Transform; t is not null; t = t.ParentOrNone)
                if (t.SceneObject.Life >= Lifetime.Ending)
                    return true;
            return false;
        }
    }

    /// <summary>Whether it should be active, given the state of its ancestors.</summary>
    bool BelongsActive => ActiveSelf && Life < Lifetime.Ending &&
        (Transform.ParentOrNone is { } parent ? parent.SceneObject.ActiveInTree : Tree is not null);

    /// <summary>Activates or deactivates it with its subtree. The resulting callbacks run inside this call.</summary>
    public void SetActive(bool active)
    {
        if (ActiveSelf == active || IsStandIn || Life >= Lifetime.Ending)
            return;
        ActiveSelf = active;
        MatchActivity();
    }

    /// <summary>Puts this object and all below it on a layer.</summary>
    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.Child(i).SceneObject.SetLayerOfTree(layer);
    }

    /// <summary>Makes it a root object that survives scene changes.</summary>
    public void KeepAcrossScenes() => MoveTo(SceneTree.Kept);

    /// <summary>Moves it, at the root, into another scene.</summary>
    public void MoveTo(Scene scene) =>
        MoveTo(scene.Tree ?? throw new ArgumentException($"\"{ObjectName}\" cannot move to a scene that is not loaded."));

    /// <summary>Ends the routines of all its components.</summary>
    public void StopAllCoroutines()
    {
        foreach (var component in components)
            CoroutineRunner.Stop(component);
    }

    /// <summary>Adds a component and the components that it needs. On an active object it is created and enabled inside this call.</summary>
    public SceneComponent Add(Type type)
    {
        if (Life >= Lifetime.Ending)
            throw new InvalidOperationException($"Nothing can be added to \"{ObjectName}\": it is destroyed.");
        foreach (var needed in ComponentClass.Of(type).Needs)
            if (Get(needed) == null)
                Add(needed);
        var component = ComponentClass.Make(type);
        component.BelongTo(this);
        if (component is Transform place)
            Exchange(place);
        else
            components.Add(component);
        if (ActiveInTree)
            component.Wake();
        return component;
    }

    /// <summary>Adds a component and the components that it needs. On an active object it is created and enabled inside this call.</summary>
    public T Add<T>() where T : SceneComponent => (T)Add(typeof(T));

    /// <summary>
    /// Copies the object with its subtree. Stored fields are copied deeply, and references inside the subtree point at the copies. Position and
    /// rotation are in world space; without them the local values are kept, or with `keepWorld` the world values. If `active` is false, no callbacks
    /// run until the copy is activated.
    /// </summary>
    public SceneObject Clone(Transform? parent, bool keepWorld = false, Vector3? position = null, Quaternion? rotation = null, bool? active = null) =>
        TreeCopy.Make(this).Place(parent, keepWorld, position, rotation, active);

    internal SceneObject Place(Transform? parent, bool keepWorld, Vector3? position, Quaternion? rotation, bool? active)
    {
        if (active is { } on)
            ActiveSelf = on;
        // The transform is set before the first callback runs.
        Transform.PlaceBelow(parent, keepWorld);
        if (position is { } p)
            Transform.Position = p;
        if (rotation is { } r)
            Transform.Rotation = r;
        if (parent == null)
            PlaceInScene();
        else
        {
            MatchActivity();
            parent.SceneObject.Notify(Callbacks.WhenChildrenChanged);
        }
        return this;
    }

    /// <summary>Copies the object without its children and stored fields, and runs no callbacks. Each component remembers its copy.</summary>
    internal SceneObject CopyAsleep()
    {
        var copy = MakeAsleep(ObjectName, Transform.GetType());
        copy.tag = tag;
        copy.Layer = Layer;
        copy.IsStatic = IsStatic;
        copy.ActiveSelf = ActiveSelf;
        copy.IsStandIn = IsStandIn;
        copy.Transform.CopyPlace(Transform);
        foreach (var component in components)
        {
            var twin = component is Transform ? copy.Transform : ComponentClass.Make(component.GetType());
            component.CloneTarget = twin;
            if (component is Transform)
                continue;
            twin.BelongTo(copy);
            twin.CopyEnabled(component);
            copy.components.Add(twin);
        }
        return copy;
    }

    /// <summary>Updates the active state to match the object's current ancestors.</summary>
    internal void MatchActivity()
    {
        SceneTree.Stamp++;
        if (BelongsActive == ActiveInTree)
            return;
        var self = this;
        if (ActiveInTree)
            Activation.TurnOff(new(in self));
        else
            Activation.TurnOn(new(in self));
    }

    internal void Drop(SceneComponent component)
    {
        components.Remove(component);
        SceneTree.Stamp++;
    }

    /// <summary>Also cuts the links in the tree, because a forgotten reference to one destroyed object must not keep its whole scene in memory.</summary>
    internal void MarkDestroyed()
    {
        Life = Lifetime.Destroyed;
        foreach (var component in components)
            component.Life = Lifetime.Destroyed;
        components.Clear();
        components.TrimExcess();
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.Child(i).SceneObject.MarkDestroyed();
        Transform.ForgetChildren();
    }

    /// <summary>Invokes a callback on the object's components, and with `below` on those of its descendants too.</summary>
    internal void Notify(Callbacks what, bool below = false)
    {
        for (int i = 0; i < components.Count; i++)
            components[i].Notify(what);
        if (!below)
            return;
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.Child(i).SceneObject.Notify(what, true);
    }

    internal override void TearDown()
    {
        var parent = Transform.ParentOrNone;
        var self = this;
        Activation.Destroy(new(in self));
        Transform.LeaveSiblings();
        if (parent is not null && parent.SceneObject.Life < Lifetime.Ending)
            parent.SceneObject.Notify(Callbacks.WhenChildrenChanged);
    }

    internal override EngineObject MakeClone() => Clone(null);

    void PlaceInScene() => MoveTo(SceneTree.Active);

    void MoveTo(SceneTree tree)
    {
        if (Transform.ParentOrNone is not null)
            Transform.SetParent(null, true);
        if (Tree == tree || !tree.IsLoaded || Life == Lifetime.Destroyed)
            return;
        Transform.EnterTree(tree);
        MatchActivity();
    }

    /// <summary>Puts a transform of another class in place of the present one.</summary>
    void Exchange(Transform place)
    {
        var old = Transform;
        components[components.IndexOf(old)] = place;
        Transform = place;
        place.TakeOver(old);
        old.Life = Lifetime.Destroyed;
    }
}
