namespace Vantor.Engine;

/// <summary>Calls handlers for the pointer's notices on its object. It hears only the kinds for which it has any.</summary>
public sealed class PointerTrigger : SceneComponent
{
    readonly List<(PointerNotice Notice, Action<PointerEvent> Handler)> handlers = [];

    public void Add(PointerNotice notice, Action<PointerEvent> handler) => handlers.Add((notice, handler));
    public void Remove(PointerNotice notice, Action<PointerEvent> handler) => handlers.Remove((notice, handler));

    internal bool Hears(PointerNotice notice)
    {
        foreach (var (own, _) in handlers)
            if (own == notice) return true;
        return false;
    }

    internal void Tell(PointerNotice notice, PointerEvent pointer)
    {
        // Over the list as it is now: handlers may change it.
        foreach (var (own, handler) in handlers.ToArray())
            if (own == notice) handler(pointer);
    }
}
