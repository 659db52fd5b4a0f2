namespace Vantor.SDK;

/// <summary>The base of conditions about one quest of the current player. A quest that does not exist makes them false.</summary>
public abstract class ConditionQuest : ConditionPlayer
{
    readonly QuestWatcher watcher;

    protected ConditionQuest() => watcher = new(Update);

    /// <summary>The id of the quest.</summary>
    protected abstract int Quest { get; }

    protected abstract bool Test(QuestManager quests, QuestData quest);

    protected override void OnLoaded(Player player)
    {
        watcher.Start();
        Update();
    }

    protected override void OnUnloaded(Player player) => watcher.Stop();

    void Update()
    {
        var (quests, quest) = (QuestManager.Current, QuestDatabase.Get(Quest));
        if (quest == null || quests.IsComplete(quest))
            watcher.Stop();
        IsTrue = quest != null && Test(quests, quest);
    }
}
