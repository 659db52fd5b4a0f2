namespace Vantor.Engine;

/// <summary>The components whose WhenStarted has not run yet.</summary>
sealed class StartList
{
    readonly List<SceneComponent> due = [];
    readonly List<SceneComponent> running = [];

    public void Add(SceneComponent component) => due.Add(component);

    /// <summary>Starts the components up to an update order that were enabled up to the given stamp.</summary>
    public void Run(long upTo, int order)
    {
        if (due.Count == 0)
            return;
        int kept = 0;
        for (int i = 0; i < due.Count; i++)
        {
            var component = due[i];
            if (!component.IsOn || component.HasStarted)
                continue;
            if (component.OnSince <= upTo && component.Class.Order <= order)
                running.Add(component);
            else
                due[kept++] = component;
        }
        due.RemoveRange(kept, due.Count - kept);
        running.Sort(FrameList.ByOrder);
        foreach (var component in running)
            try { component.RunStarted(); }
            catch (Exception e) { EngineLog.Exception(e, component); }
        running.Clear();
    }
}
