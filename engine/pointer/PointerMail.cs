/*
 * Picks the object that should receive a pointer event and calls its handlers. Hearer climbs the
 * tree to find a receiver, while Send tells one object and does not bubble, so PointerHub joins
 * the two when an event should rise. Both rely on Gather to keep only the active components that
 * handle the event. They share a pool of lists without locking, so calls must stay on one thread.
 */
namespace Vantor.Engine;

/// <summary>Finds the handlers of pointer events and calls them.</summary>
static class PointerMail
{
    /// <summary>
    /// Holds only cleared lists. A handler that sends events itself takes another list, so the pool
    /// grows with the depth of nesting.
    /// </summary>
    static readonly Stack<List<SceneComponent>> spare = new();

    /// <summary>Returns the object itself or its nearest ancestor that handles the event.</summary>
    public static SceneObject? Hearer(SceneObject? from, PointerNotice notice)
    {
        if (from == null)
            return null;
        List<SceneComponent> hearers = Rent();
        for (Transform? t = from.Transform; t != null; t = t.Parent)
        {
            // The list is empty on each pass, because the loop goes on only when nothing was
            // found.
            Gather(t.SceneObject, notice, hearers);
            if (hearers.Count == 0)
                continue;
            Return(hearers);
            return t.SceneObject;
        }
        Return(hearers);
        return null;
    }

    /// <summary>
    /// Calls all handlers of the event on an object, even if an earlier one deactivates the object or sends
    /// events itself.
    /// </summary>
    public static void Send(SceneObject? target, PointerNotice notice, PointerEvent pointer)
    {
        // An object deactivated during a press therefore gets no Up.
        if (target == null || !target.ActiveInTree)
            return;
        List<SceneComponent> hearers = Rent();
        Gather(target, notice, hearers);
        // Activity was checked while gathering, so a component that an earlier handler disables is
        // still told.
        foreach (SceneComponent hearer in hearers)
        {
            if (hearer == null)
                continue;
            // Caught per component, so a failing handler stops neither the other components nor
            // the caller, which still has press state to reset.
            try { Tell(hearer, notice, pointer); }
            catch (Exception e) { EngineLog.Exception(e, hearer); }
        }
        Return(hearers);
    }

    static void Gather(SceneObject target, PointerNotice notice, List<SceneComponent> hearers)
    {
        target.GetAll(hearers);
        // Runs backwards, because RemoveAt shifts the later entries down.
        for (int i = hearers.Count - 1; i >= 0; i--)
            if (!hearers[i].IsActiveAndEnabled || !Hears(hearers[i], notice))
                hearers.RemoveAt(i);
    }

    /// <summary>
    /// A trigger answers by what is attached to it, other components by their interfaces. The last
    /// arm stands for Wheel, so a new kind needs its own arm here, in Tell and in
    /// PointerTrigger.Wired.
    /// </summary>
    static bool Hears(SceneComponent component, PointerNotice notice) => component is PointerTrigger trigger ? trigger.Hears(notice) : notice switch
    {
        PointerNotice.Down => component is IPointerDown,
        PointerNotice.Up => component is IPointerUp,
        PointerNotice.Click => component is IPointerClick,
        PointerNotice.Enter => component is IPointerEnter,
        PointerNotice.Exit => component is IPointerExit,
        PointerNotice.PotentialDrag => component is IPotentialDrag,
        PointerNotice.BeginDrag => component is IBeginDrag,
        PointerNotice.Drag => component is IDrag,
        PointerNotice.EndDrag => component is IEndDrag,
        _ => component is IPointerWheel,
    };

    /// <summary>
    /// The casts hold because Gather has passed the component through Hears for the same notice.
    /// </summary>
    static void Tell(SceneComponent hearer, PointerNotice notice, PointerEvent pointer)
    {
        if (hearer is PointerTrigger trigger)
        {
            trigger.Tell(notice, pointer);
            return;
        }
        switch (notice)
        {
            case PointerNotice.Down: ((IPointerDown)hearer).OnPointerDown(pointer); break;
            case PointerNotice.Up: ((IPointerUp)hearer).OnPointerUp(pointer); break;
            case PointerNotice.Click: ((IPointerClick)hearer).OnPointerClick(pointer); break;
            case PointerNotice.Enter: ((IPointerEnter)hearer).OnPointerEnter(pointer); break;
            case PointerNotice.Exit: ((IPointerExit)hearer).OnPointerExit(pointer); break;
            case PointerNotice.PotentialDrag: ((IPotentialDrag)hearer).OnPotentialDrag(pointer); break;
            case PointerNotice.BeginDrag: ((IBeginDrag)hearer).OnBeginDrag(pointer); break;
            case PointerNotice.Drag: ((IDrag)hearer).OnDrag(pointer); break;
            case PointerNotice.EndDrag: ((IEndDrag)hearer).OnEndDrag(pointer); break;
            case PointerNotice.Wheel: ((IPointerWheel)hearer).OnPointerWheel(pointer); break;
        }
    }

    static List<SceneComponent> Rent() => spare.TryPop(out List<SceneComponent>? list) ? list : [];

    /// <summary>
    /// Clearing keeps the pool from holding on to components. The caller must not use the list
    /// afterwards, as the next Rent may hand it out.
    /// </summary>
    static void Return(List<SceneComponent> list)
    {
        list.Clear();
        spare.Push(list);
    }
}
