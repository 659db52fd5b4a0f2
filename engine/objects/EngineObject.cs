using System.Diagnostics.CodeAnalysis;

namespace Vantor.Engine;

/// <summary>
/// The base class of all objects that the engine tracks. A destroyed one equals null but still works as a key.
/// `?.`, `??` and `is null` do not see that and are errors on engine objects.
/// </summary>
public abstract class EngineObject
{
    static int lastId;
    string objectName = "";

    /// <summary>The name given by designers or code. A component returns the name of its object.</summary>
    public virtual string ObjectName { get => objectName; set => objectName = value ?? ""; }

    /// <summary>Unique in this run; later objects have greater numbers.</summary>
    public int InstanceId { get; } = System.Threading.Interlocked.Increment(ref lastId);

    internal Lifetime Life { get; set; }

    /// <summary>
    /// Returns false for null and for a destroyed engine object. Use it for interfaces, generics and `object`, where `==` cannot see destruction.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] object? x) =>
        x is EngineObject thing ? thing.Life != Lifetime.Destroyed : x is not null;

    /// <summary>Destroys an object, component or asset at the end of the frame, or `delay` scaled seconds from now.</summary>
    public static void Destroy(EngineObject? x, float delay = 0)
    {
        if (x != null)
            LateDestruction.Add(Destructible(x), delay);
    }

    /// <summary>Destroys an object, component or asset inside this call.</summary>
    public static void DestroyNow(EngineObject? x)
    {
        if (x == null || x.Life == Lifetime.Ending)
            return;
        Destructible(x).Life = Lifetime.Ending;
        x.TearDown();
        x.Life = Lifetime.Destroyed;
    }

    /// <summary>Copies an asset, a scene object with all below it, or a component together with its object.</summary>
    public static T Clone<T>(T original) where T : EngineObject
    {
        if (original == null)
            throw new ArgumentNullException(nameof(original), "Nothing to clone: the original is none or destroyed.");
        return (T)original.MakeClone();
    }

    /// <summary>Runs the final callbacks and frees the object's resources. The object still counts as alive during this call.</summary>
    internal virtual void TearDown() { }

    internal virtual EngineObject MakeClone() => throw new NotSupportedException($"A {GetType().Name} cannot be cloned.");

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (Gone(a) && Gone(b));

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);
    public static bool operator true([NotNullWhen(true)] EngineObject? x) => !Gone(x);
    public static bool operator false([NotNullWhen(false)] EngineObject? x) => Gone(x);
    public static bool operator !([NotNullWhen(false)] EngineObject? x) => Gone(x);

    static EngineObject Destructible(EngineObject x) => x is not Transform ? x :
        throw new InvalidOperationException($"The transform of \"{x.ObjectName}\" cannot be destroyed without its object.");

    static bool Gone([NotNullWhen(false)] EngineObject? x) => (object?)x is null || x.Life == Lifetime.Destroyed;

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);
    public sealed override int GetHashCode() => InstanceId;
    public override string ToString() => $"{ObjectName} ({GetType().Name})";
}
