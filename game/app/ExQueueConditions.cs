namespace Vantor.Game;

/// <summary>Queues calls that must not interrupt the player. A call that names no conditions waits for all of them.</summary>
public static class ExQueueConditions
{
    /// <summary>Bit i of the flags selects element i.</summary>
    static readonly Delay.Condition[] values = [Events, NoDragging, UIClickable, Windows];

    static readonly Dictionary<QueueConditions, List<Delay.Condition>> cachedLists = [];

    public static Delay.Condition Events => new QueueConditionEvent();
    public static Delay.Condition NoDragging => new QueueConditionMap();
    public static Delay.Condition UIClickable => new QueueConditionRestrictions();
    public static Delay.Condition Windows => new QueueConditionWindows();

    /// <summary>Returns a new list of the shared conditions.</summary>
    public static List<Delay.Condition> GetElements(this QueueConditions flags)
    {
        var conditions = new List<Delay.Condition>(values.Length);
        for (var i = 0; i < values.Length; i++)
            if (((int)flags & (1 << i)) != 0)
                conditions.Add(values[i]);
        return conditions;
    }

    /// <summary>All callers share the list, so none may change it.</summary>
    public static List<Delay.Condition> GetElementsCached(this QueueConditions flags) =>
        cachedLists.TryGetValue(flags, out var conditions) ? conditions : cachedLists[flags] = GetElements(flags);

    /// <summary>Replaces the owner's earlier call.</summary>
    public static void CallInQueue(this Delay delay, object owner, Action action, QueueConditions flags, Delay.Priority priority = Delay.Priority.Normal) =>
        delay.CallInQueue(owner, action, GetElementsCached(flags), priority);

    public static void CallInQueue(this Delay delay, Action action, QueueConditions flags, Delay.Priority priority = Delay.Priority.Normal) =>
        CallInQueue(delay, null, action, flags, priority);

    public static bool CheckQueueValid(this Delay delay, QueueConditions flags) => delay.CheckQueueValid(GetElementsCached(flags));

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void InitDefaults()
    {
        Delay.Condition.Defaults.Clear();
        Delay.Condition.Defaults.AddRange(GetElements(QueueConditions.Default));
    }
}
