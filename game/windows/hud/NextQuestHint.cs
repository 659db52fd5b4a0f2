namespace Vantor.Game;

/// <summary>While no quest runs, it tells at which level the next one comes, and leads to where stars are earned.</summary>
public class NextQuestHint : SceneComponent, IViewModel
{
    [Stored, Description("the type of building that the camera shows as a source of stars")] EntityData starSource;

    /// <summary>0 while a quest runs, or when no quest waits for a level.</summary>
    public BDNumber Level { get; } = new();

    public void Show()
    {
        GameCamera.Instance.ShowObject(this, starSource);
        ItemGuide.Tell(Language.Get("quest_next_hint", $"{Level.Value}"));
    }

    protected override void WhenEnabled()
    {
        QuestManager.OnQuestBegin += QuestBegun;
        QuestManager.OnQuestComplete += QuestCompleted;
        Player.OnLoadFinished += ProfileLoaded;
        Refresh();
    }

    protected override void WhenDisabled()
    {
        QuestManager.OnQuestBegin -= QuestBegun;
        QuestManager.OnQuestComplete -= QuestCompleted;
        Player.OnLoadFinished -= ProfileLoaded;
    }

    static int FindLevel(QuestManager quests)
    {
        if (quests == null || quests.ActiveQuests.Count > 0 || quests.QuestPending != null)
            return 0;
        var lowest = 0;
        foreach (var list in quests.AllQuests)
            foreach (var quest in list.Quests)
                if (quest != null && quest.Level > Player.Current.level && (lowest == 0 || quest.Level < lowest) && !quests.IsComplete(quest)
                    && Array.TrueForAll(quest.RequiredQuests, quests.IsComplete))
                    lowest = quest.Level;
        return lowest;
    }

    void Refresh() => Level.Value = FindLevel(QuestManager.Current);

    void QuestBegun(QuestActionsOrder order, bool isNew) => Refresh();

    void QuestCompleted(QuestActionsOrder order) => Refresh();

    void ProfileLoaded(Player player, bool isFirstLoad) => Refresh();
}
