namespace Vantor.SDK;

public partial class QuestManager
{
    public partial class QuestList : ISerializable<JsonObject>
    {
        /// <summary>The keys of a list's object in the saved game.</summary>
        public const string CompletedKey = "c", OrderKey = "o", RunningKey = "s", ConditionsKey = "cnds", IdKey = "_i";

        /// <summary>The saved states of quests that have not begun again yet, by id.</summary>
        readonly Dictionary<int, JsonObject> __savegames = new(3);

        // What was saved of quests that no longer exist. It is written back as it was read.
        readonly JsonArray unknownCompleted = [], unknownRunning = [];
        readonly JsonObject unknownConditions = [];

        string lastJson;

        public bool GotSavegame(QuestData quest) => quest != null && __savegames.ContainsKey(quest.ID);

        public JsonObject GetSavegame(QuestData quest, bool remove)
        {
            if (quest != null && __savegames.TryGetValue(quest.ID, out var saved) && (!remove || __savegames.Remove(quest.ID)))
                return saved;
            return null;
        }

        internal void Restore(QuestData quest, JsonObject state) => __savegames[quest.ID] = state;

        public JsonObject Serialize()
        {
            // While another player's profile is shown, the list keeps writing what it last wrote for its own player.
            if (!multiplayerQuests && lastJson != null && Player.Active != Player.Current && Player.Current.IsLoadedSuccessfully)
                return JsonObject.FromJson(lastJson);

            var data = new JsonObject { [CompletedKey] = new JsonArray([.. IdsOf(completeLocal), .. unknownCompleted]) };
            if (customOrder != null)
            {
                if (Array.Exists(customOrder, quest => quest == null))
                    EngineLog.Error("Null quests in custom quest order!");
                data[OrderKey] = IdsOf(Array.FindAll(customOrder, quest => quest != null));
            }
            data[RunningKey] = WriteRunning();
            var conditions = new JsonObject(unknownConditions);
            ForEachCondition((quest, condition) =>
            {
                if (condition is ISerializable<JsonObject> stateful && stateful.Serialize() is { } state)
                    conditions[ConditionKey(quest)] = state;
            });
            if (conditions.Count > 0)
                data[ConditionsKey] = conditions;
            if (!multiplayerQuests)
                lastJson = data.ToJson();
            return data;
        }

        /// <summary>Nothing begins here. The saved quests wait in the queue until the list begins.</summary>
        public void Deserialize(JsonObject _data)
        {
            lastJson = null;
            Stop();
            ResetQuestHash();
            completeLocal.Clear();
            unknownCompleted.Clear();
            foreach (var id in _data.Get<JsonArray>(CompletedKey) ?? [])
                if (Resolve(id) is { } quest)
                    completeLocal.AddOnce(quest);
                else
                    unknownCompleted.Add(id);
            ReadOrder(_data.Get<JsonArray>(OrderKey));
            ReadRunning(_data.Get<JsonArray>(RunningKey) ?? []);
            ReadConditions(_data.Get<JsonObject>(ConditionsKey) ?? []);
        }

        static string ConditionKey(QuestData quest) => quest.ID.ToString(CultureInfo.InvariantCulture);

        /// <summary>Whether the saved game says that the quest was running, and not merely next in line.</summary>
        bool HasBegun(QuestData quest) => GetSavegame(quest, false) is { Count: > 1 };

        QuestData Resolve(object id)
        {
            var quest = QuestDatabase.Get(IdOf(id));
            if (quest == null)
                EngineLog.Warning($"The quest {id} in the saved list '{Key}' does not exist. Its record is kept.");
            return quest;
        }

        JsonArray WriteRunning()
        {
            var running = new JsonArray();
            foreach (var run in active)
                if (WriteRun(run) is { } saved)
                    running.Add(saved);
            // A restored quest that has not got its turn yet keeps its progress.
            foreach (var quest in quests)
                if (GotSavegame(quest) && !queued.Contains(quest) && !IsComplete(quest))
                    running.Add(GetSavegame(quest, false));
            foreach (var quest in queued)
                running.Add(GetSavegame(quest, false) ?? new JsonObject { [IdKey] = quest.ID });
            running.AddRange(unknownRunning);
            return running;
        }

        static JsonObject WriteRun(QuestActionsOrder run)
        {
            string problem;
            try
            {
                if (run == null)
                    problem = "Quest from active list is null. Saves may become corrupt";
                else if (run.Serialize() is not { } saved)
                    problem = "Trying to serialize inactive quest! What is it doing in active quest's list?";
                else if (run.OwnerQuest == null)
                    problem = "Quest's OwnerQuest is not specified for some weird reason.";
                else
                {
                    saved[IdKey] = run.OwnerQuest.ID;
                    return saved;
                }
            }
            catch (Exception e)
            {
                problem = $"Unknown error!\n{e}";
            }
            EngineLog.Error(problem, run);
            return null;
        }

        void ReadOrder(JsonArray ids)
        {
            var order = new List<QuestData>();
            foreach (var id in ids ?? [])
                if (QuestDatabase.Get(IdOf(id)) is { } quest)
                    order.Add(quest);
                else
                    EngineLog.Error($"Failed to load custom quest order! Quest with id {id} not found!");
            customOrder = ids == null ? null : [.. order];
        }

        void ReadRunning(JsonArray running)
        {
            queued.Clear();
            __savegames.Clear();
            unknownRunning.Clear();
            foreach (var element in running)
            {
                if (element is not JsonObject saved)
                    continue;
                if (Resolve(saved.Get(IdKey, -1)) is not { } quest)
                    unknownRunning.Add(saved);
                else if (Contains(quest) && __savegames.TryAdd(quest.ID, saved))
                    queued.Add(quest);
            }
        }

        void ReadConditions(JsonObject states)
        {
            ForEachCondition((quest, condition) =>
                (condition as ISerializable<JsonObject>)?.Deserialize(states.GetValueOrDefault(ConditionKey(quest)) as JsonObject));
            unknownConditions.Clear();
            foreach (var (id, state) in states)
                if (QuestDatabase.Get(IdOf(id)) == null)
                    unknownConditions[id] = state;
        }
    }
}
