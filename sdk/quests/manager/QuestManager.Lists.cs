namespace Vantor.SDK;

// Which lists there are: the manager's own, those of the scene, and those of external sources.
public partial class QuestManager
{
    static readonly List<ExternalQuests> externalSources = [];

    [Stored, Description("the lists that run in every scene")]
    QuestList[] questGroups = [];

    public QuestList[] QuestGroups { get; private set; } = [];
    public QuestList[] SceneQuestGroups { get; private set; } = [];

    /// <summary>The global lists, followed by those of the scene.</summary>
    public QuestList[] AllQuests { get; private set; } = [];

    public static void ExternalQuestRegister(ExternalQuests source)
    {
        if (Current != null && Current.IsLoaded)
        {
            EngineLog.Error("Registering external quest list should be done before quest manager is loaded.", source);
            return;
        }
        if (externalSources.Contains(source))
        {
            EngineLog.Warning($"QuestList with {source} already registered.", source);
            return;
        }
        if (externalSources.RemoveAll(other => other.Key == source.Key) > 0)
            EngineLog.Warning($"Quest list with key {source.Key} is already registered. Overriding...", source);
        externalSources.Add(source);
        if (Current != null)
            Current.BuildLists();
    }

    /// <summary>Lists that run already stay until the next profile is read.</summary>
    public static void ExternalQuestUnregister(ExternalQuests source)
    {
        if (!externalSources.Remove(source))
            EngineLog.Warning($"Unable to remove {source} - it was not registered.", source);
        else if (Current != null && !Current.IsLoaded)
            Current.BuildLists();
    }

    public override bool SelfTest()
    {
        if (!IsLoaded)
            BuildLists();
        if (AllQuests.Length == 0)
        {
            EngineLog.Write("Have no quests");
            return true;
        }
        var (total, isOk) = (0, true);
        for (var list = AllQuests.Length - 1; list >= 0; list--)
            for (var slot = AllQuests[list].Quests.Length - 1; slot >= 0; slot--)
                if (AllQuests[list].Quests[slot] != null)
                    total++;
                else
                {
                    EngineLog.Error($"{NameFull}. 4. One of quest in list {list} is Null at {slot}", this);
                    isOk = false;
                }
        EngineLog.Write($"{NameFull} is Ok. Total: {total} quests in {AllQuests.Length} groups");
        return isOk;
    }

    /// <summary>Only the current player has lists: those of scenes and external sources exist once.</summary>
    void BuildLists()
    {
        if (!Player.IsCurrent)
            return;
        for (var gone = externalSources.RemoveAll(source => source == null); gone > 0; gone--)
            EngineLog.Error("External quest was not unregistered manually", this);
        QuestGroups = Collect(questGroups, true);
        SceneQuestGroups = Collect(SceneData.Get<SceneQuests>(SceneDataKey)?.Lists ?? [], false);
        AllQuests = Distinct([.. QuestGroups, .. SceneQuestGroups]);
        foreach (var list in AllQuests)
            list.Owner = this;

        static QuestList[] Collect(QuestList[] own, bool isGlobalScope)
        {
            var lists = new List<QuestList>(own);
            foreach (var source in externalSources)
                lists.AddRange(source.GetLists(isGlobalScope));
            return Distinct(lists);
        }

        static QuestList[] Distinct(List<QuestList> lists)
        {
            var seen = new HashSet<QuestList>();
            return [.. lists.FindAll(list => list != null && seen.Add(list))];
        }
    }
}
