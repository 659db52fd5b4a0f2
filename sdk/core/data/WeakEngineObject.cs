namespace Vantor.SDK;

/// <summary>
/// A weak reference to the owner of an engine object. Unless something else references the owner, both are soon released.
/// </summary>
public sealed class WeakEngineObject<T>(T _value) : WeakReference(new DisposeableEngineObject<T>(_value)), IDisposable
    where T : EngineObject
{
    bool isDisposed;

    ~WeakEngineObject() => Dispose();

    /// <summary>Returns the owner, or null when it has been released.</summary>
    public DisposeableEngineObject<T> Get() => Target as DisposeableEngineObject<T>;

    public bool Exists() => Get() != null;

    public static DisposeableEngineObject<T> Get(WeakEngineObject<T> _ref) => _ref is null ? null : _ref.Get();

    public static bool Exists(WeakEngineObject<T> _ref) => Get(_ref) != null;

    /// <summary>Replaces the object without destroying the previous one.</summary>
    public void Set(T _value)
    {
        if (Get() is { } owner)
            owner.Ref = _value;
        else
            Target = new DisposeableEngineObject<T>(_value);
    }

    public void Set(DisposeableEngineObject<T> _value) => Target = _value;

    public static implicit operator DisposeableEngineObject<T>(WeakEngineObject<T> _ref) => _ref.Get();

    public static implicit operator WeakEngineObject<T>(T _value) => new(_value);

    /// <summary>Handles are equal when they refer to the same owner, or when both owners have been released.</summary>
    public static bool operator ==(WeakEngineObject<T> f1, WeakEngineObject<T> f2) => ReferenceEquals(f1, f2) || Get(f1) == Get(f2);

    public static bool operator !=(WeakEngineObject<T> f1, WeakEngineObject<T> f2) => !(f1 == f2);

    public static bool operator ==(WeakEngineObject<T> f1, object f2) =>
        ReferenceEquals(f1, f2) || (f2 is WeakEngineObject<T> other && f1 == other);

    public static bool operator !=(WeakEngineObject<T> f1, object f2) => !(f1 == f2);

    public static bool operator ==(object f1, WeakEngineObject<T> f2) => f2 == f1;

    public static bool operator !=(object f1, WeakEngineObject<T> f2) => !(f2 == f1);

    public static bool operator true(WeakEngineObject<T> _ref) => Exists(_ref);

    public static bool operator false(WeakEngineObject<T> _ref) => !Exists(_ref);

    public override bool Equals(object obj) => this == obj;

    public override int GetHashCode() => Get()?.GetHashCode() ?? -1;

    public void Dispose()
    {
        if (!isDisposed)
            Get()?.Dispose();
        isDisposed = true;
    }
}
