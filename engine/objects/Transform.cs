#pragma warning disable VE0001 // The links of a tree stay valid while it is being destroyed.
using System.Runtime.CompilerServices;

namespace Vantor.Engine;

/// <summary>
/// Position, rotation and scale of a scene object, and its place in the tree. Local values are relative to the
/// parent; world values are worked out when read. Children stand in drawing and layout order.
/// </summary>
public class Transform : SceneComponent
{
    Transform? parent;
    SceneTree? tree;
    List<Transform>? children;
    int siblingHint;

    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;

    // The cached values are valid while `moved` is false. When it is true, it is also true for all descendants.
    bool moved = true;
    bool inverseKnown;
    Matrix4x4 toWorld;
    // Few transforms are ever asked for it, and there are many.
    Matrix4x4[]? toLocal;
    Quaternion worldRotation;
    Vector3 mirror;
    uint stamp, stampSeen;

    /// <summary>Changes when a transform moves whose world matrix has been read since its last move.</summary>
    internal static int Moves;

    /// <summary>The parent transform. Setting it keeps the local values.</summary>
    public Transform? Parent { get => parent; set => SetParent(value, false); }

    public Transform Root => parent is null ? this : parent.Root;
    public int ChildCount => children is null ? 0 : children.Count;
    public Transform Child(int index) => (children ?? throw new ArgumentOutOfRangeException(nameof(index), $"\"{ObjectName}\" has no children."))[index];

    /// <summary>Its place among its siblings, 0 for the first, which is drawn and laid out first.</summary>
    public int SiblingIndex
    {
        get
        {
            if (Siblings is not { } siblings)
                return 0;
            // Compared by reference, because during an unload all siblings equal null.
            if (siblingHint >= siblings.Count || !ReferenceEquals(siblings[siblingHint], this))
                for (int i = 0; i < siblings.Count; i++)
                    siblings[i].siblingHint = i;
            return siblingHint;
        }
        set
        {
            if (Siblings is not { } siblings)
                return;
            int old = SiblingIndex, wanted = Math.Clamp(value, 0, siblings.Count - 1);
            if (old == wanted)
                return;
            siblings.RemoveAt(old);
            siblings.Insert(wanted, this);
            SceneTree.Stamp++;
            parent?.SceneObject.Notify(Callbacks.WhenChildrenChanged);
        }
    }

    public void MoveToFirst() => SiblingIndex = 0;
    public void MoveToLast() => SiblingIndex = int.MaxValue;

    /// <summary>Position relative to the parent.</summary>
    public virtual Vector3 LocalPosition
    {
        get => position;
        set
        {
            if (position == value)
                return;
            position = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => rotation;
        set
        {
            if (rotation == value)
                return;
            rotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => scale;
        set
        {
            if (scale == value)
                return;
            scale = value;
            MarkMoved();
        }
    }

    /// <summary>Degrees about x, y and z relative to the parent, read back in 0 to 360.</summary>
    public Vector3 LocalEuler { get => Maths.ToEuler(rotation); set => LocalRotation = Maths.FromEuler(value); }

    /// <summary>Degrees about the world's x, y and z, read back in 0 to 360.</summary>
    public Vector3 Euler { get => Maths.ToEuler(Rotation); set => Rotation = Maths.FromEuler(value); }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = parent is null ? value : parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get { Refresh(); return worldRotation; }
        set
        {
            if (parent is null)
            {
                LocalRotation = value;
                return;
            }
            parent.Refresh();
            LocalRotation = Mirrored(Quaternion.Normalize(Quaternion.Conjugate(parent.worldRotation) * value), parent.mirror);
        }
    }

    /// <summary>Scale along its own axes in the world; negative where mirrored.</summary>
    public Vector3 WorldScale
    {
        get
        {
            Refresh();
            return new(Along(Vector3.UnitX), Along(Vector3.UnitY), Along(Vector3.UnitZ));

            float Along(Vector3 axis) => Vector3.Dot(Vector3.TransformNormal(axis, toWorld), Vector3.Transform(axis, worldRotation));
        }
    }

    public Vector3 Right => DirectionToWorld(Vector3.UnitX);
    public Vector3 Up => DirectionToWorld(Vector3.UnitY);
    public Vector3 Forward => DirectionToWorld(Vector3.UnitZ);

    /// <summary>The matrix from local space to world space (row vectors).</summary>
    public Matrix4x4 LocalToWorld { get { Refresh(); return toWorld; } }

    /// <summary><see cref="LocalToWorld"/> by reference, for hot loops.</summary>
    internal ref readonly Matrix4x4 World
    {
        get
        {
            if (moved)
                Refresh();
            return ref toWorld;
        }
    }

    /// <summary>The matrix from world space to local space. It is all zeros if a scale is zero.</summary>
    public Matrix4x4 WorldToLocal
    {
        get
        {
            Refresh();
            toLocal ??= new Matrix4x4[1];
            if (!inverseKnown)
            {
                inverseKnown = true;
                if (!Matrix4x4.Invert(toWorld, out toLocal[0]))
                    toLocal[0] = default;
            }
            return toLocal[0];
        }
    }

    /// <summary>True if it was moved, rotated or scaled, also through a parent, since this was last set to false.</summary>
    public bool Changed
    {
        get => WorldStamp != stampSeen;
        set => stampSeen = value ? WorldStamp - 1 : WorldStamp;
    }

    /// <summary>A number that changes whenever the world transform changes.</summary>
    internal uint WorldStamp { get { Refresh(); return stamp; } }

    internal Transform? ParentOrNone => parent;
    internal SceneTree? Tree => parent is null ? tree : parent.Tree;

    internal void ForgetChildren()
    {
        if (children is not null)
            foreach (var child in children)
                child.parent = null;
        children = null;
    }

    List<Transform>? Siblings => parent is null ? tree?.Roots : parent.children;

    /// <summary>Moves it to another parent, or to the root of its scene, keeping either its world or its local values.</summary>
    public void SetParent(Transform? newParent, bool keepWorld)
    {
        if (newParent == null)
            newParent = null;
        if (ReferenceEquals(newParent, parent) || this == null)
            return;
        if (newParent is not null && newParent.IsChildOf(this))
            throw new InvalidOperationException($"\"{ObjectName}\" cannot hang below \"{newParent.ObjectName}\", which is part of it.");
        var oldParent = parent;
        var oldTree = Tree;
        bool wasDoomed = SceneObject.IsDoomed;
        PlaceBelow(newParent, keepWorld);
        if (newParent is null && oldTree is not null)
            EnterTree(oldTree);
        SceneObject.MatchActivity();
        if (wasDoomed && SceneObject.ActiveInTree)
            Activation.WakeSaved(SceneObject);
        SceneObject.Notify(Callbacks.WhenParentChanged, below: true);
        oldParent?.SceneObject.Notify(Callbacks.WhenChildrenChanged);
        newParent?.SceneObject.Notify(Callbacks.WhenChildrenChanged);
    }

    /// <summary>Returns true if `other` is this transform or one of its ancestors.</summary>
    public bool IsChildOf(Transform other)
    {
        for (Transform? t = this; t is not null; t = t.parent)
            if (ReferenceEquals(t, other))
                return true;
        return false;
    }

    /// <summary>Returns the first object at a path of names joined by "/" below this one, including inactive ones, or null.</summary>
    public Transform? Find(string path) => Find(path.AsSpan());

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, LocalToWorld);
    public Vector3 ToLocal(Vector3 point) => Vector3.Transform(point, WorldToLocal);

    /// <summary>Converts a direction from local to world space, keeping its length.</summary>
    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);

    /// <summary>Converts a direction from world to local space, keeping its length.</summary>
    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Conjugate(Rotation));

    /// <summary>Converts a vector from world to local space, including the scale.</summary>
    public Vector3 VectorToLocal(Vector3 difference) => Vector3.TransformNormal(difference, WorldToLocal);

    /// <summary>Rotates it by degrees about its own axes.</summary>
    public void Turn(Vector3 euler) => LocalRotation = Quaternion.Normalize(rotation * Maths.FromEuler(euler));

    /// <summary>Turns its +z towards a point of the world.</summary>
    public void LookAt(Vector3 point, Vector3? up = null) => Rotation = Maths.LookRotation(point - Position, up ?? Vector3.UnitY);

    /// <summary>Call when something that its local place depends on has changed.</summary>
    protected internal void MarkMoved()
    {
        if (moved)
            return;
        moved = true;
        Moves++;
        if (children is null)
            return;
        foreach (var child in children)
            child.MarkMoved();
    }

    /// <summary>Copies the local position, rotation and scale of another transform.</summary>
    internal virtual void CopyPlace(Transform source)
    {
        position = source.LocalPosition;
        rotation = source.rotation;
        scale = source.scale;
        MarkMoved();
    }

    /// <summary>Changes only the parent, without activation or callbacks. Without a parent the object is in no scene.</summary>
    internal void PlaceBelow(Transform? newParent, bool keepWorld)
    {
        var (worldPosition, worldRotation, worldScale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        LeaveSiblings();
        parent = newParent;
        if (newParent is not null)
            Join(newParent.children ??= new(4));
        MarkMoved();
        SceneTree.Stamp++;
        if (!keepWorld)
            return;
        Position = worldPosition;
        Rotation = worldRotation;
        LocalScale = Vector3.One;
        var unit = WorldScale;
        LocalScale = new(Ratio(worldScale.X, unit.X), Ratio(worldScale.Y, unit.Y), Ratio(worldScale.Z, unit.Z));

        // If the parent's scale is zero, no local scale can give the wanted one.
        static float Ratio(float wanted, float unit) => unit == 0 ? wanted : wanted / unit;
    }

    internal void EnterTree(SceneTree newTree)
    {
        LeaveSiblings();
        tree = newTree;
        Join(newTree.Roots);
    }

    internal void LeaveSiblings()
    {
        Siblings?.RemoveAt(SiblingIndex);
        parent = null;
        tree = null;
        SceneTree.Stamp++;
    }

    internal void TakeOver(Transform old)
    {
        CopyPlace(old);
        if (old.Siblings is { } siblings)
            siblings[old.SiblingIndex] = this;
        siblingHint = old.siblingHint;
        (parent, tree, children) = (old.parent, old.tree, old.children);
        old.children = null;
        if (children is not null)
            foreach (var child in children)
                child.parent = this;
        MarkMoved();
        SceneTree.Stamp++;
    }

    void Join(List<Transform> siblings)
    {
        siblingHint = siblings.Count;
        siblings.Add(this);
    }

    Transform? Find(ReadOnlySpan<char> path)
    {
        if (path.IsEmpty)
            return this;
        if (children is null)
            return null;
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        var rest = slash < 0 ? default : path[(slash + 1)..];
        foreach (var child in children)
            if (name.SequenceEqual(child.ObjectName) && child.Find(rest) is { } found)
                return found;
        return null;
    }

    void Refresh()
    {
        if (moved)
            Compute();
    }

    // Precompiled code multiplies matrices four times as slowly, so the runtime compiles this at the first call.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Compute()
    {
        toWorld = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation);
        toWorld.Translation = LocalPosition;
        worldRotation = rotation;
        mirror = new(Sign(scale.X), Sign(scale.Y), Sign(scale.Z));
        if (parent is not null)
        {
            parent.Refresh();
            toWorld *= parent.toWorld;
            worldRotation = parent.worldRotation * Mirrored(rotation, parent.mirror);
            mirror *= parent.mirror;
        }
        moved = false;
        inverseKnown = false;
        stamp++;

        static float Sign(float x) => x < 0 ? -1 : 1;
    }

    /// <summary>A rotation as it looks in a mirrored space.</summary>
    static Quaternion Mirrored(Quaternion q, Vector3 mirror) =>
        new(q.X * mirror.Y * mirror.Z, q.Y * mirror.X * mirror.Z, q.Z * mirror.X * mirror.Y, q.W);
}
