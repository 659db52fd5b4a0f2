namespace Vantor.SDK;

/// <summary>Tells the analytics of every completed quest, in an event named after its category.</summary>
public static class QuestEvents
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void SubscribeEvents()
    {
        QuestManager.OnQuestComplete -= Report;
        QuestManager.OnQuestComplete += Report;
    }

    static void Report(QuestActionsOrder run)
    {
        var quest = run.OwnerQuest;
        var name = quest.Owner.GetCategoryName(quest.Category).Trim().ToUpperInvariant() + "_QUEST_COMPLETE";
        if (!StatEvent.HasStatEvent(name))
        {
            EngineLog.Error($"Stat event {name} is unknown. Add it to the statistics list of the quest manager and set up the analytics handler.");
            return;
        }
        Statistics.SetEvent(name,
            new StatParameter("QuestName", quest.ObjectName),
            new StatParameter("Player lvl", Player.Current.level.ToString(CultureInfo.InvariantCulture)),
            new StatParameter("Playing day", Player.Current.DaysPlayed.ToString(CultureInfo.InvariantCulture)));
    }
}
