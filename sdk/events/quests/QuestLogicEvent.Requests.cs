namespace Vantor.SDK;

/// <summary>Finding the objectives of an event, and completing one when the event's graph asks for it.</summary>
public partial class QuestLogicEvent : IRequestHandler<EventQuestCompleteRequest>
{
    /// <summary>
    /// Returns the event's objectives in each act of the running quests, from the current act on. An act is active when no act before it
    /// has objectives.
    /// </summary>
    public static IEnumerable<(QuestActionsOrder Order, bool IsActive, List<QuestLogicEvent> Objectives)> EnumerateQuestStages(Event target)
    {
        if (target == null || QuestManager.Current == null)
            yield break;
        foreach (var list in QuestManager.Current.AllQuests)
            foreach (var order in list.GetCurrents())
            {
                var isActive = true;
                for (var i = Math.Max(order.Acts.IndexOf(order.Active), 0); i < order.Acts.Count; i++)
                {
                    var objectives = new List<QuestLogicEvent>();
                    foreach (var logic in order.Acts[i].logic)
                        if (logic is QuestLogicEvent objective && objective.Event == target)
                            objectives.Add(objective);
                    if (objectives.Count > 0)
                        yield return (order, isActive, objectives);
                    isActive &= order.Acts[i].logic.Length == 0;
                }
            }
    }

    /// <summary>Returns the event's objectives in active acts that are not complete yet.</summary>
    public static IEnumerable<QuestLogicEvent> EnumerateActiveQuests(Event target) =>
        GetActive(target, false)?.FindAll(static objective => !objective.IsComplete) ?? [];

    /// <summary>Returns the first open objective of the event that passes the test, or null.</summary>
    public static QuestLogicEvent FindActive(Event target, Predicate<QuestLogicEvent> test) => new List<QuestLogicEvent>(EnumerateActiveQuests(target)).Find(test);

    /// <summary>Returns the event's objectives in active acts, or null without an event.</summary>
    public static List<QuestLogicEvent> GetActive(Event target, bool getCompletableOnly)
    {
        if (target == null)
            return null;
        var found = new List<QuestLogicEvent>();
        foreach (var (_, isActive, objectives) in EnumerateQuestStages(target))
            if (isActive && (!getCompletableOnly || IsCompletable(objectives)))
                found.AddRange(objectives);
        return found;
    }

    /// <summary>Whether all conditions hold, and the player has the items of those that cannot be completed without them.</summary>
    public static bool IsCompletable(IEnumerable<QuestLogicEvent> objectives)
    {
        var needed = new List<Item>();
        foreach (var objective in objectives)
            if (objective.objectiveCondition is { IsTrue: false })
                return false;
            else if (!objective.AllowItemComplete)
                needed.AddRange(objective.task.Request);
        return PlayerItems.Current.CanRemoveItems(needed);
    }

    public bool CanBeCompleted() => IsObjectiveComplete || HasItems;

    // One that is skipped has taken its items and only waits for the end of the interaction.
    public bool CanTakeRequest(EventQuestCompleteRequest request) =>
        eventRef.IsTarget(request.Event) && !IsComplete && !IsSkipped && (!request.RequireGoComplete || CanGoComplete)
        && FindActive(Event, objective => objective == this) != null;

    public Delay.Priority GetHandlePriority(EventQuestCompleteRequest request) => CanBeCompleted() ? Delay.Priority.High : Delay.Priority.Low;

    public async Task TakeRequest(EventQuestCompleteRequest request)
    {
        var result = objectiveCondition is { IsTrue: false } ? RequestResult.Failure : RequestResult.Success;
        if (result == RequestResult.Success && IsRequestingItem)
        {
            var payment = PaymentRequest.Create(task.Request).WithConfirmation(request.RequireConfirmation);
            await RequestManager.SendRequest(payment, request);
            if (!payment.IsComplete)
                await payment.AwaitComplete();
            result = payment.Result;
        }
        request.Complete(result);
        if (!request.IsSuccess)
            return;
        SoftSkip(out var finish);
        request.MarkCompleteAction(finish);
    }

    /// <summary>Counts the objective as done, also in a saved game, and gives the action that lets its quest go on.</summary>
    public void SoftSkip(out Action finish)
    {
        IsSkipped = true;
        SetIndicator(false);
        finish = MarkComplete;
    }
}
