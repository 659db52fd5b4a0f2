namespace Vantor.SDK;

public partial class QuestManager
{
    /// <summary>A group of quests with an order and limits of its own. It chooses which come next and runs them.</summary>
    public partial class QuestList
    {
        public enum QuestStatus
        {
            Inactive = 0,
            Pending = 1,
            Active = 2,
            Complete = 3,
        }

        [Description("stands before the names of its running quests")]
        public string Name = "Quests";

        [Description("its key in the saved game, which never changes")]
        public string Key = "qst";

        [Description("it works only in builds with this parameter")]
        public string parameterNeeded;

        [Description("whether the manager's MaxQuestsActive neither limits it nor counts its quests")]
        public bool IgnoreCommonMaxCount;

        [Description("whether it works while another player's profile is shown, instead of the player's own")]
        public bool multiplayerQuests;

        [Stored("quests"), StoredAs("questsLegacy"), Description("its quests, in the order in which they are given")]
        QuestData.Reference[] questsSerialized = [];

        [Stored, Category, Description("all quests of these categories follow, by their ids")]
        int[] categories = [];

        [Description("whether every quest waits until the player accepts it")]
        public bool UseQuestPending;

        [Description("the most of its quests that run or are pending")]
        public int MaxActive = 1;

        [Description("seconds after a new quest before it gives another")]
        public int Timeout;

        readonly List<QuestData> queued = new(3);
        readonly List<QuestActionsOrder> active = new(3);
        readonly List<QuestData> completeLocal = [];
        QuestData[] _quests, customOrder;
        HashSet<QuestData> questsHash;

        /// <summary>The list starts choosing while none of its quests runs or is complete.</summary>
        public event Action OnBegin;

        /// <summary>The list has nothing to give, and nothing runs.</summary>
        public event Action OnEnd;

        public QuestManager Owner { get; set; }

        /// <summary>The order that designers gave. An entry is null when its quest does not exist.</summary>
        public QuestData[] quests => _quests ??= ResolveQuests();

        /// <summary>The order in which the quests are given.</summary>
        public QuestData[] Quests => customOrder ?? quests;

        public QuestData.Reference[] QuestReferences => questsSerialized;
        public List<QuestData> CompleteQuestsLocal => completeLocal;
        public QuestData QuestPending => Owner.QuestPending;
        public bool GotActive => active.Count > 0;

        /// <summary>Whether the profile that is shown is the one for which the list works.</summary>
        public bool isEnabled => (Player.Active != Player.Current) == multiplayerQuests;

        /// <summary>Whether this build has the list.</summary>
        public bool enabled => BundleDataMisc.HasParameter(parameterNeeded);

        HashSet<QuestData> completeGlobal => Owner.completeQuests;

        public static bool IsCutsceneActive() => QuestActions.IsCutsceneActive();

        public bool Contains(QuestData quest) => quest != null && (questsHash ??= [.. quests]).Contains(quest);
        public bool IsComplete(QuestData quest) => completeLocal.Contains(quest);
        public bool IsActive(QuestData quest) => GetActive(quest) != null;
        public bool IsPending(QuestData quest) => Owner.questsQueued.Contains(quest);

        public QuestStatus GetQuestStatus(QuestData quest) => IsComplete(quest) ? QuestStatus.Complete
            : IsActive(quest) ? QuestStatus.Active : IsPending(quest) ? QuestStatus.Pending : QuestStatus.Inactive;

        public QuestActionsOrder GetActive(QuestData quest) => FindRun(active, quest);

        /// <summary>The current act of the first running quest, or null.</summary>
        public QuestActions GetCurrent() => GotActive ? active[0].Active : null;

        public List<QuestActionsOrder> GetCurrents() => active;

        /// <summary>The running and pending quests of all lists that count towards the common maximum.</summary>
        public int GetActiveQuestsCount() => CountRunning() + Owner.questsQueued.FindAll(quest => !Owner.IsIgnoredInCommonCount(quest)).Count;

        public void MarkComplete(QuestData quest)
        {
            if (HoldsInOrder(quest))
                RecordComplete(quest);
        }

        /// <summary>Forgets which quests it has completed, so that it gives them again.</summary>
        public void EraseProgress()
        {
            completeGlobal.ExceptWith(completeLocal);
            completeLocal.Clear();
        }

        public void Shuffle()
        {
            customOrder = [.. quests];
            customOrder.Shuffle();
        }

        public void Deshuffle() => customOrder = null;

        public void ResetQuestHash() => (_quests, questsHash) = (null, null);

        /// <summary>A quest that runs a second time must not count as complete, or it would be dropped at the next load.</summary>
        internal void ForgetCompletion(QuestData quest)
        {
            if (!completeLocal.Remove(quest))
                return;
            completeGlobal.Remove(quest);
            __savegames.Remove(quest.ID);
        }

        /// <summary>Whether each scene gives its quests anew.</summary>
        internal bool IsForEachScene { get; set; }

        /// <summary>Records those of its quests that are complete elsewhere and do not run here.</summary>
        internal void Complete(HashSet<QuestData> finished)
        {
            if (IsForEachScene)
                return;
            foreach (var quest in quests)
                if (finished.Contains(quest) && !queued.Contains(quest))
                    completeLocal.AddOnce(quest);
        }

        internal bool HoldsInOrder(QuestData quest) => customOrder == null ? Contains(quest) : quest != null && customOrder.Contains(quest);

        QuestData[] ResolveQuests()
        {
            var named = new List<QuestData>(questsSerialized.Select(reference => reference.Entry));
            var others = QuestDatabase.GetWithCategory(categories).ToList().FindAll(quest => !named.Contains(quest));
            others.Sort((a, b) => a.ID.CompareTo(b.ID));
            return [.. named, .. others];
        }

        int CountRunning() => Owner.activeQuests.FindAll(run => !Owner.IsIgnoredInCommonCount(run.OwnerQuest)).Count;

        void RecordComplete(QuestData quest)
        {
            completeGlobal.Add(quest);
            completeLocal.AddOnce(quest);
        }
    }
}
