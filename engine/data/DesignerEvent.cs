namespace Vantor.Engine;

/// <summary>An event without a value, wired by designers, by code, or both.</summary>
public class DesignerEvent : DesignerEventBase
{
    Action? added;

    private protected override Type? ValueType => null;

    public void Add(Action handler) => added += handler;
    public void Remove(Action handler) => added -= handler;

    /// <summary>Removes the handlers that code added. The designers' calls stay.</summary>
    public void Clear() => added = null;

    /// <summary>Runs the designers' calls, and then the handlers that code added.</summary>
    public void Invoke()
    {
        var handlers = added;
        InvokeCalls(null);
        handlers?.Invoke();
    }
}
