namespace Vantor.SDK;

/// <summary>Answers which objectives of a running quest matter now.</summary>
public static class QuestObjectiveUtilities
{
    public enum QuestCompleteStatus
    {
        /// <summary>At least one objective still needs work.</summary>
        Active = 0,
        CanBeComplete = 1,

        /// <summary>The player could complete all that are left right now.</summary>
        CanGoComplete = 2,
    }

    [Flags]
    public enum StageFilter
    {
        /// <summary>Acts whose objectives are all complete are displayed too.</summary>
        DisplayComplete = 1,

        /// <summary>The last act with objectives stays displayed when it is finished.</summary>
        DisplayLastKnown = 2,
    }

    /// <summary>Whether the running act or a later one has objectives.</summary>
    public static bool GotObjectives(this QuestActionsOrder _quest) => ActsAhead(_quest).Exists(act => act.IsConditionalStage);

    /// <summary>The lines of the first act that has any, from the running one on. Without such an act the list is empty.</summary>
    public static List<QuestActions.Objective> GetObjectives(this QuestActionsOrder _quest, out QuestActions _stage)
    {
        foreach (var act in ActsAhead(_quest))
            if (act.GetObjectives() is { Count: > 0 } lines)
            {
                _stage = act;
                return lines;
            }
        _stage = null;
        return [];
    }

    /// <summary>The current lines of all running quests, list by list.</summary>
    public static IEnumerable<(QuestActionsOrder Quest, QuestActions Stage, QuestActions.Objective Objective)> GetAllObjectives(this QuestManager _managed)
    {
        foreach (var list in _managed.AllQuests)
            foreach (var run in list.GetCurrents())
                foreach (var line in run.GetObjectives(out _))
                    yield return (run, line.Owner.OwnerActions, line);
    }

    public static QuestCompleteStatus GetStatus(this List<QuestActions.Objective> lines)
    {
        var open = lines.FindAll(line => !line.IsComplete);
        return open.Count == 0 ? QuestCompleteStatus.CanBeComplete
            : open.TrueForAll(line => line.Owner is ICanGoComplete { CanGoComplete: true }) ? QuestCompleteStatus.CanGoComplete
            : QuestCompleteStatus.Active;
    }

    public static QuestCompleteStatus GetStatus(this QuestActionsOrder _quest) => _quest.GetObjectives(out _).GetStatus();

    /// <summary>The lines that a list shows: those of the unfinished acts up to the running one, or else of the next unfinished act.</summary>
    public static IEnumerable<QuestActions.Objective> GetDisplayedObjectives(this QuestActionsOrder _quest, StageFilter _filter)
    {
        var running = _quest.ActiveIndex;
        var gotAny = false;
        for (var i = 0; i < _quest.Acts.Count; i++)
        {
            if (_quest.Acts[i].GetObjectives() is not { Count: > 0 } lines)
                continue;
            var isWanted = !lines.TrueForAll(line => line.IsComplete)
                || (_filter.HasFlag(StageFilter.DisplayLastKnown) && _quest.Acts.FindLastIndex(act => act.IsConditionalStage) == i);
            gotAny |= isWanted;
            if (isWanted || _filter.HasFlag(StageFilter.DisplayComplete) || running < 0)
                foreach (var line in lines)
                    yield return line;
            if (running < 0 || (i >= running && gotAny))
                yield break;
        }
    }

    static List<QuestActions> ActsAhead(QuestActionsOrder quest) => quest.Acts.IndexOf(quest.Active) is >= 0 and var running ? quest.Acts[running..] : [];
}
