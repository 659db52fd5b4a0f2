namespace Vantor.Game;

// Changing what an order asks for. Its rewards stay.
public partial class Tasks
{
    /// <summary>Swaps after a watched video. Returns whether the video was requested.</summary>
    public bool TrySwapTaskWithAds(QuestInfo task, ICollection<ItemData> tasks, string adsTag)
    {
        foreach (var item in tasks)
            if (!task.Asks(item))
                return false;
        return AfterVideo(adsTag, () => TrySwapTaskItems(task, tasks));
    }

    /// <summary>Replaces the tasks for these items by tasks of newly generated orders.</summary>
    public void TrySwapTaskItems(QuestInfo task, ICollection<ItemData> tasks)
    {
        var budget = tasks.Count;
        for (var i = 0; i < task.Tasks.Count; i++)
            while (budget > 0 && tasks.Contains(task.Tasks[i].Data) && FindReplacement(task, task.Tasks[i]) is { } replacement)
            {
                task.Tasks[i] = replacement;
                budget--;
            }
        AnnounceSwap();
    }

    /// <summary>Changes the task after a watched video. Returns whether the video was requested.</summary>
    public bool TryChangeTaskItemWithAds(QuestInfo task, IItem target, IItem newValue, string adsTag) =>
        AfterVideo(adsTag, () => TryChangeTaskItem(task, target, newValue));

    /// <summary>Replaces the last task for the target's item.</summary>
    public void TryChangeTaskItem(QuestInfo task, IItem target, IItem newValue)
    {
        var index = task?.Tasks.FindLastIndex(asked => asked.Data == target.Data) ?? -1;
        if (index < 0)
            return;
        task.Tasks[index] = new QuestTask(newValue.Data, newValue.Count);
        AnnounceSwap();
    }

    QuestTask FindReplacement(QuestInfo quest, QuestTask replaced)
    {
        var generator = quest.Owner;
        var offered = generator == null ? [] : generator.GenerateUnlike([.. GetQuests(generator), quest]).Tasks;
        if (offered.Count == 0)
            EngineLog.Warning($"Can't swap task {generator} - cant generate replacement");
        return offered.Find(task => task.Data != replaced.Data);
    }

    static bool AfterVideo(string adsTag, Action action)
    {
        if (string.IsNullOrWhiteSpace(adsTag))
            return false;
        AdsVantor.ShowRewardVideo(watched =>
        {
            if (watched)
                action();
        }, adsTag);
        return true;
    }

    void AnnounceSwap()
    {
        OnUpdate?.Invoke();
        OnGlobalUpdate?.Invoke(this);
    }
}
