using System.Threading;

namespace Vantor.SDK;

/// <summary>
/// Owns an engine object that was created at run time, such as a texture. It destroys the object on the main thread when it is disposed or finalized.
/// </summary>
public class DisposeableEngineObject<T> : IDisposable where T : EngineObject
{
    readonly SynchronizationContext mainThread = SynchronizationContext.Current;

    public T Ref;

    public DisposeableEngineObject() { }

    public DisposeableEngineObject(T _value) => Ref = _value;

    ~DisposeableEngineObject() => Release();

    public void Dispose()
    {
        Release();
        GC.SuppressFinalize(this);
    }

    public static explicit operator T(DisposeableEngineObject<T> _value) => _value?.Ref;

    public static explicit operator DisposeableEngineObject<T>(T _texture) => _texture == null ? null : new(_texture);

    void Release()
    {
        if (Ref == null)
            return;
        var owned = Ref;
        Ref = null;
        if (mainThread == null)
            EngineObject.DestroyNow(owned);
        else
            mainThread.Post(static gone => EngineObject.DestroyNow((EngineObject)gone), owned);
    }
}
