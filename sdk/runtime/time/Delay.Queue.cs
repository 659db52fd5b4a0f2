namespace Vantor.SDK;

public partial class Delay
{
    /// <summary>An action that waits until its conditions hold.</summary>
    sealed class QueueElem(object owner, Action action, IList<Condition> conditions, Priority priority = Priority.Normal)
    {
        public readonly object Owner = owner;
        public readonly Action Act = action;
        public readonly IList<Condition> Conditions = conditions;
        public readonly Priority Priority = priority;
    }

    // Changes often come in bursts, so one check handles them all.
    static readonly object checkPause = Yield.Seconds(0.05f);

    [Stored, Description("queued actions run at the start of the next frame, not at once")] bool delayWithCall = false;

    // Higher priorities first, then the older ones.
    readonly HotList<QueueElem> queue = new(new List<QueueElem>());

    // A condition is subscribed while it is in this dictionary.
    readonly Dictionary<Condition, int> conditionUsages = new(ReferenceEqualityComparer.Instance);

    Coroutine checkerRoutine;
    bool checkQueueRepeat;

    /// <summary>Puts the action into the queue after some seconds of the clock, or at once for less than 1 second.</summary>
    public static void CallInQueueLate(Action action, object owner = null, int delay = 0, IList<Condition> conditions = null,
        Priority priority = Priority.Normal) =>
        CallInQueueLate(action, owner, TimeIn(delay), conditions, priority);

    /// <summary>
    /// Queues the action when the clock reaches a time, replacing the owner's pending action. If there is no scheduler yet, the
    /// call waits for one.
    /// </summary>
    public static void CallInQueueLate(Action action, object owner, long time, IList<Condition> conditions = null,
        Priority priority = Priority.Normal)
    {
        if (Queue == null)
        {
            CallInQueueOnceReady(action, owner, time, conditions, priority);
            return;
        }
        if (time < 1 || Clocks.time >= time)
        {
            Queue.CallInQueue(owner, action, conditions, priority);
            return;
        }
        if (owner != null)
            Queue.RemoveFromQueue(owner);
        RunAt(() => Queue.CallInQueue(owner, action, conditions, priority), time, owner);
    }

    /// <summary>Cancels all that waits for an owner, in the queue or for a time.</summary>
    public static bool RemoveQueue(object owner)
    {
        var cancelled = CancelCallIn(owner);
        return (Queue != null && Queue.RemoveFromQueue(owner)) || cancelled;
    }

    /// <summary>
    /// Runs the action as soon as all its conditions hold, higher priorities first. An owner, compared by identity, has at most one
    /// action in the queue: a new one replaces it. No conditions means <see cref="Condition.Defaults"/>.
    /// </summary>
    public void CallInQueue(object owner, Action action, IList<Condition> conditions, Priority priority = Priority.Normal)
    {
        if (owner != null)
            RemoveFromQueue(owner);
        var element = new QueueElem(owner, action, conditions ?? Condition.Defaults, priority);
        var index = 0;
        while (index < queue.Count && queue[index].Priority >= priority)
            index++;
        queue.Insert(index, element);
        for (var i = element.Conditions.Count - 1; i >= 0; i--)
            Use(element.Conditions[i]);
        CheckQueue();
    }

    public void CallInQueue(Action action, IList<Condition> conditions, Priority priority) => CallInQueue(null, action, conditions, priority);

    public void CallInQueue(Action action, Priority priority) => CallInQueue(null, action, null, priority);

    public void CallInQueue(object owner, Action action, Priority priority) => CallInQueue(owner, action, null, priority);

    public bool IsQueued(object owner) => IndexOfQueued(owner) >= 0;

    /// <summary>Removes the owner's action from the queue. For a null owner, removes the newest action that has no owner.</summary>
    public bool RemoveFromQueue(object owner) => RemoveQueuedAt(IndexOfQueued(owner));

    public bool IsEmpty() => queue.Count == 0;

    /// <summary>Whether something in the queue may not run yet.</summary>
    public bool IsWaitingForCall()
    {
        for (var i = 0; i < queue.Count; i++)
            if (!CheckQueueValid(queue[i].Conditions))
                return true;
        return false;
    }

    /// <summary>Whether all the conditions hold, by default <see cref="Condition.Defaults"/>; an empty list always does.</summary>
    public bool CheckQueueValid(IList<Condition> conditions = null)
    {
        conditions ??= Condition.Defaults;
        for (var i = conditions.Count - 1; i >= 0; i--)
            if (!conditions[i].IsValid)
                return false;
        return true;
    }

    public string _Debug_LogInfo()
    {
        var text = new StringBuilder("- Queue coroutine: ").Append(checkerRoutine != null ? "Active" : "Inactive").Append('\n');
        for (var i = 0; i < queue.Count; i++)
        {
            text.Append("+ ").Append(queue[i].Owner?.GetType().Name ?? "No Owner").Append(" - ");
            for (var j = 0; j < queue[i].Conditions.Count; j++)
                text.Append(j > 0 ? ", " : "").Append(queue[i].Conditions[j].GetType().Name);
            text.Append('\n');
        }
        return text.ToString();
    }

    public void _Debug_CheckQueue() => CheckQueue();

    /// <summary>Waits frame by frame, so that what was queued first stays first.</summary>
    static async void CallInQueueOnceReady(Action action, object owner, long time, IList<Condition> conditions, Priority priority)
    {
        while (Queue == null)
            await Task.Yield();
        CallInQueueLate(action, owner, time, conditions, priority);
    }

    void CheckQueue()
    {
        if (checkerRoutine != null)
            checkQueueRepeat = true;
        else
            checkerRoutine = StartCoroutine(CheckUntilQuiet());
    }

    IEnumerator CheckUntilQuiet()
    {
        do
        {
            checkQueueRepeat = false;
            yield return checkPause;
            RunReady();
        }
        while (checkQueueRepeat);
        checkerRoutine = null;
    }

    void RunReady()
    {
        foreach (var element in queue)
        {
            // Exceptions are caught for each element, so that a broken one does not block the others for ever.
            try
            {
                if (!CheckQueueValid(element.Conditions))
                    continue;
                RemoveQueuedAt(queue.IndexOf(element));
                if (delayWithCall)
                    Call(element.Act);
                else
                    element.Act.Execute();
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, this);
            }
        }
        if (queue.Count == 0)
            ReleaseConditions();
    }

    int IndexOfQueued(object owner)
    {
        for (var i = queue.Count - 1; i >= 0; i--)
            if (ReferenceEquals(queue[i].Owner, owner))
                return i;
        return -1;
    }

    bool RemoveQueuedAt(int index)
    {
        if (!queue.IsInRange(index))
            return false;
        var conditions = queue[index].Conditions;
        for (var i = conditions.Count - 1; i >= 0; i--)
            Release(conditions[i]);
        queue.RemoveAt(index);
        return true;
    }

    void Use(Condition condition)
    {
        var usages = conditionUsages.GetValueOrDefault(condition);
        conditionUsages[condition] = usages + 1;
        if (usages == 0)
            condition.Subscribe();
    }

    void Release(Condition condition)
    {
        if (!conditionUsages.TryGetValue(condition, out var usages))
            return;
        if (usages > 1)
        {
            conditionUsages[condition] = usages - 1;
            return;
        }
        conditionUsages.Remove(condition);
        condition.Unsubscribe();
    }

    void ReleaseConditions()
    {
        foreach (var condition in conditionUsages.Keys)
            condition.Unsubscribe();
        conditionUsages.Clear();
    }

    void ClearQueue()
    {
        checkerRoutine = null;
        checkQueueRepeat = false;
        ReleaseConditions();
        while (queue.Count > 0)
            RemoveQueuedAt(0);
    }
}
