namespace Vantor.Engine;

/// <summary>
/// Lays out the marked groups once per frame, before drawing. It computes widths from the inside out and horizontal positions from the outside in.
/// Then it does the same for heights, which may depend on the widths.
/// </summary>
public static class Layout
{
    static readonly Queue<RectTransform> marked = new();
    static RectTransform? running;

    static Layout() => GameLoop.Add(FramePhase.Layout, 0, static () => RebuildNow());

    /// <summary>Schedules a layout of the outermost group on or above a rectangle before the next drawing.</summary>
    public static void Mark(Transform place)
    {
        if (place is not RectTransform rect || RootOf(rect) is not { IsMarkedForLayout: false } root)
            return;
        root.IsMarkedForLayout = true;
        marked.Enqueue(root);
    }

    /// <summary>Immediately lays out the given rectangle and everything that is marked.</summary>
    public static void RebuildNow(RectTransform? rect = null)
    {
        if (rect != null)
            Rebuild(rect);
        int left = 100 + 10 * marked.Count;
        while (marked.TryDequeue(out RectTransform? next))
        {
            next.IsMarkedForLayout = false;
            if (next == null || !next.SceneObject.ActiveInTree)
                continue;
            Rebuild(next);
            if (--left > 0 || marked.Count == 0)
                continue;
            EngineLog.Warning($"The layouts around \"{next.ObjectName}\" keep changing each other: they go on in the next frame.", next);
            return;
        }
    }

    /// <summary>Returns the minimum length of a child, or 0 if layouts ignore it.</summary>
    public static float Min(RectTransform child, int axis) => Ask(child, LayoutSize.Min, axis);

    /// <summary>Returns the preferred length of a child, which is never below its minimum.</summary>
    public static float Preferred(RectTransform child, int axis) =>
        Math.Max(Ask(child, LayoutSize.Min, axis), Ask(child, LayoutSize.Preferred, axis));

    /// <summary>The child's share of free space.</summary>
    public static float Flexible(RectTransform child, int axis) => Ask(child, LayoutSize.Flexible, axis);

    /// <summary>Called when something other than the running layout has resized a rectangle.</summary>
    internal static void Resized(RectTransform rect)
    {
        if (running != null && (running == rect || HasGroupAbove(rect)))
            return;
        if (rect.Group != null || rect.Fitter != null || HasGroupAbove(rect))
            Mark(rect);
    }

    /// <summary>Returns the size that a rectangle prefers on its own, even if layouts ignore it.</summary>
    internal static float Own(RectTransform rect, int axis) =>
        Math.Max(AskSelf(rect, LayoutSize.Min, axis), AskSelf(rect, LayoutSize.Preferred, axis));

    static float Ask(RectTransform child, LayoutSize kind, int axis) =>
        child.Item is { IgnoreLayout: true } ? 0 : AskSelf(child, kind, axis);

    static float AskSelf(RectTransform child, LayoutSize kind, int axis)
    {
        if (child.Item is { } item)
        {
            float stated = item.SizeFor(kind, axis);
            if (stated >= 0)
                return stated;
        }
        float size = 0;
        if (child.Painter is { } painter)
            size = Math.Max(size, painter.SizeFor(kind, axis));
        if (child.Group is { } group)
            size = Math.Max(size, group.Total(kind, axis));
        return size;
    }

    static bool HasGroupAbove(RectTransform rect) =>
        rect.Parent is RectTransform { Group: not null } && rect.Item is not { IgnoreLayout: true };

    static RectTransform? RootOf(RectTransform rect)
    {
        while (HasGroupAbove(rect))
            rect = (RectTransform)rect.Parent!;
        return rect.Group != null || rect.Fitter != null ? rect : null;
    }

    static void Rebuild(RectTransform root)
    {
        RectTransform? outer = running;
        running = root;
        try
        {
            for (int axis = 0; axis < 2; axis++)
            {
                Measure(root, axis);
                Place(root, axis);
            }
        }
        finally { running = outer; }
    }

    static void Measure(RectTransform rect, int axis)
    {
        if (rect.Group is not { } group)
            return;
        for (int i = 0; i < rect.ChildCount; i++)
            if (rect.Child(i) is RectTransform child && child.SceneObject.ActiveSelf)
                Measure(child, axis);
        if (axis == 0)
            group.InputHorizontal();
        else
            group.InputVertical();
    }

    static void Place(RectTransform rect, int axis)
    {
        if (rect.Fitter is { } fitter)
            fitter.Fit(axis);
        if (rect.Group is not { } group)
            return;
        if (axis == 0)
            group.SetLayoutHorizontal();
        else
            group.SetLayoutVertical();
        for (int i = 0; i < rect.ChildCount; i++)
            if (rect.Child(i) is RectTransform child && child.SceneObject.ActiveSelf)
                Place(child, axis);
    }
}
