namespace Vantor.Engine;

/// <summary>An event with a value, wired by designers, by code, or both. A wired method may take the value or nothing.</summary>
public class DesignerEvent<T> : DesignerEventBase
{
    Action<T>? added;

    private protected override Type ValueType => typeof(T);

    public void Add(Action<T> handler) => added += handler;
    public void Remove(Action<T> handler) => added -= handler;

    /// <summary>Removes the handlers that code added. The designers' calls stay.</summary>
    public void Clear() => added = null;

    /// <summary>Runs the designers' calls, and then the handlers that code added.</summary>
    public void Invoke(T value)
    {
        var handlers = added;
        if (Calls.Count > 0)
            InvokeCalls(value);
        handlers?.Invoke(value);
    }
}
