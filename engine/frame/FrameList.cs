namespace Vantor.Engine;

/// <summary>The components that have one frame callback, sorted by update order and then by age. The list may change while it runs.</summary>
sealed class FrameList(byte bit, Action<SceneComponent> call)
{
    /// <summary>By update order, then age.</summary>
    public static readonly Comparison<SceneComponent> ByOrder = static (a, b) =>
        a.Class.Order != b.Class.Order ? a.Class.Order.CompareTo(b.Class.Order) : a.InstanceId.CompareTo(b.InstanceId);

    readonly List<SceneComponent> added = [];
    SceneComponent[] items = [];
    int count;

    /// <summary>Adds a component. It is removed automatically when it is found to be disabled.</summary>
    public void Add(SceneComponent component)
    {
        if ((component.FrameLists & bit) != 0)
            return;
        component.FrameLists |= bit;
        added.Add(component);
    }

    /// <summary>Calls all components that were enabled up to the given stamp.</summary>
    public void Run(long upTo)
    {
        if (added.Count > 0)
            Merge();
        int kept = 0, i = 0;
        while (i < count)
            try
            {
                for (; i < count; i++)
                {
                    var component = items[i];
                    if (!component.IsOn)
                    {
                        component.FrameLists &= (byte)~bit;
                        continue;
                    }
                    if (kept != i)
                        items[kept] = component;
                    kept++;
                    if (component.OnSince <= upTo && component.HasStarted)
                        call(component);
                }
            }
            catch (Exception e) { EngineLog.Exception(e, items[i++]); }
        Array.Clear(items, kept, count - kept);
        count = kept;
    }

    void Merge()
    {
        added.Sort(ByOrder);
        int total = count + added.Count;
        if (items.Length < total)
            Array.Resize(ref items, Math.Max(total, items.Length * 2));
        for (int old = count - 1, fresh = added.Count - 1, to = total - 1; fresh >= 0; to--)
            items[to] = old >= 0 && ByOrder(items[old], added[fresh]) > 0 ? items[old--] : added[fresh--];
        count = total;
        added.Clear();
    }
}
