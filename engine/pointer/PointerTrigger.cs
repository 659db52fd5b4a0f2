namespace Vantor.Engine;

/// <summary>Calls the handlers that designers or code attached for pointer events on its object. It receives only the event kinds that have a handler.</summary>
public sealed class PointerTrigger : SceneComponent
{
    readonly List<(PointerNotice Notice, Action<PointerEvent> Handler)> handlers = [];

    public DesignerEvent<PointerEvent> Down = new(), Up = new(), Click = new(), Enter = new(), Exit = new(),
        PotentialDrag = new(), BeginDrag = new(), Drag = new(), EndDrag = new(), Wheel = new();

    public void Add(PointerNotice notice, Action<PointerEvent> handler) => handlers.Add((notice, handler));
    public void Remove(PointerNotice notice, Action<PointerEvent> handler) => handlers.Remove((notice, handler));

    internal bool Hears(PointerNotice notice)
    {
        foreach (var (own, _) in handlers)
            if (own == notice)
                return true;
        return Wired(notice).Calls.Count > 0;
    }

    internal void Tell(PointerNotice notice, PointerEvent pointer)
    {
        // The loop uses a copy, because handlers may change the list.
        var present = handlers.ToArray();
        Wired(notice).Invoke(pointer);
        foreach (var (own, handler) in present)
            if (own == notice)
                handler(pointer);
    }

    DesignerEvent<PointerEvent> Wired(PointerNotice notice) => notice switch
    {
        PointerNotice.Down => Down,
        PointerNotice.Up => Up,
        PointerNotice.Click => Click,
        PointerNotice.Enter => Enter,
        PointerNotice.Exit => Exit,
        PointerNotice.PotentialDrag => PotentialDrag,
        PointerNotice.BeginDrag => BeginDrag,
        PointerNotice.Drag => Drag,
        PointerNotice.EndDrag => EndDrag,
        _ => Wheel,
    };
}
