/*
 * Moves saved quest data between the sections of the loading profile, in three passes.
 * CallVersionChanged first collects the section keys and the quest ids that state names, then has
 * one MovedQuests take the data of those ids out of each section, and finally builds the group of
 * each list and merges it with what stayed there. The passes can't be interleaved, because a
 * quest's data may stand in any section, including the last one read. The results go to the
 * profile as text and back to the caller through the ref parameters.
 */
namespace Vantor.SDK;

/// <summary>
/// After an update that has moved quests to other lists or scenes, carries what is saved of them to their new places. What is saved of
/// other quests stays where it is.
/// </summary>
public class VCRearrangeQuestSaves : VCSerializationConverter
{
    const string Section = QuestManager.NameShort;
    const string Completed = QuestManager.QuestList.CompletedKey, Running = QuestManager.QuestList.RunningKey;
    const string Order = QuestManager.QuestList.OrderKey, Conditions = QuestManager.QuestList.ConditionsKey;

    [Description("the lists as they are now, with their quests")]
    public Info[] state = [];

    protected override void CallVersionChanged(PlayerStoredBase _component, ref JsonObject _global, ref JsonObject _scene,
        PlayerStoredBase.SerializationSystem _systemInSave)
    {
        if (_component is not QuestManager)
            return;
        var (profile, sceneSection) = (Player.GetCurrentlyLoadingProfile(), SectionOf(SceneData.GetKey()));
        // Searches saved sections of scenes that state doesn't mention as well, since a quest may
        // have left such a scene.
        var keys = new List<string>(profile.Keys).FindAll(key => key == Section || key.StartsWith(Section + "_", StringComparison.Ordinal));
        keys.AddOnce(Section);
        var moved = new MovedQuests();
        foreach (var list in state ?? [])
        {
            keys.AddOnce(SectionOf(list.SceneKey));
            moved.Known.UnionWith(list.Ids());
        }

        var sections = new Dictionary<string, JsonObject>();
        foreach (var key in keys)
        {
            // The global section and the current scene's come from the ref parameters; the others,
            // or one that is null here, are parsed from the profile's text.
            var section = key == Section ? _global : key == sceneSection ? _scene : null;
            if (section == null)
                Player.TryParse(profile.GetValueOrDefault(key), out section);
            sections[key] = moved.TakeFrom(section ?? []);
            // TakeFrom leaves this entry out of what it returns. It is put back whole for the
            // global section only, including ids that have moved.
            if (key == Section && section?.GetValueOrDefault(QuestManager.CompletedKey) is JsonArray allCompleted)
                sections[key][QuestManager.CompletedKey] = allCompleted;
        }

        // Keyed by section and group, so if state names the same list twice, the later entry
        // replaces the earlier one.
        var layout = new Dictionary<(string Section, string Group), Info>();
        foreach (var list in state ?? [])
            layout[(SectionOf(list.SceneKey), list.GroupKey)] = list;
        // The indexer finds each section, because the key of each list's scene was added to keys
        // above.
        foreach (var ((key, group), list) in layout)
            sections[key][group] = Merge(moved.MakeGroup(list.Ids()), sections[key].GetValueOrDefault(group));

        foreach (var (key, section) in sections)
            profile[key] = section.ToJson();
        _global = sections[Section];
        // A current scene that has no section among the keys keeps the value it came with.
        if (sceneSection != Section)
            _scene = sections.GetValueOrDefault(sceneSection, _scene);
    }

    static string SectionOf(string sceneKey) => string.IsNullOrEmpty(sceneKey) ? Section : $"{Section}_{sceneKey}";

    /// <summary>Adds what has stayed in a list to what has moved there.</summary>
    static object Merge(JsonObject group, object stayed)
    {
        // With nothing left under that key, the new group is used as it is.
        if (stayed is not JsonObject rest)
            return stayed ?? group;
        // Moved data comes first: completed ids [3] merged with a remaining [7] give [3, 7]. For
        // conditions under the same id the moved ones win, and a key that the group lacks is taken
        // over whole.
        foreach (var (key, value) in rest)
            if (group.TryAdd(key, value))
                continue;
            else if (group[key] is JsonArray array && value is JsonArray more)
                array.AddRange(more);
            else if (group[key] is JsonObject states && value is JsonObject moreStates)
                foreach (var (id, one) in moreStates)
                    states.TryAdd(id, one);
        return group;
    }

    public class Info
    {
        [Description("the key of the list's scene; empty for a global list")]
        public string SceneKey = "";

        [Description("the key of the list")]
        public string GroupKey = "";

        public QuestData.Reference[] Quests = [];

        /// <summary>
        /// References without an entry are left out, so saves under their ids are not treated as
        /// moved.
        /// </summary>
        internal List<int> Ids() => Array.FindAll(Quests, quest => quest.Entry != null).Select(quest => quest.ID).ToList();
    }

    /// <summary>What is saved of the quests that the new layout names, wherever it stood.</summary>
    sealed class MovedQuests
    {
        /// <summary>
        /// Has to be filled before the first TakeFrom, which decides by it what to take and what to
        /// leave.
        /// </summary>
        public readonly HashSet<int> Known = [];

        readonly HashSet<int> completed = [];
        /// <summary>
        /// Filled with TryAdd, so if a quest is saved in several places, the first one read is
        /// kept.
        /// </summary>
        readonly Dictionary<int, object> saves = [], conditions = [];
        readonly List<int> customOrder = [];

        /// <summary>Takes the known quests out of a section, and returns what stays.</summary>
        public JsonObject TakeFrom(JsonObject section)
        {
            var rest = new JsonObject();
            // A group that is empty after the taking is dropped, while values that are not objects
            // pass through unchanged.
            foreach (var (key, value) in section)
                if (key != QuestManager.CompletedKey && (value is JsonObject group ? TakeFromGroup(group) : value) is not JsonObject { Count: 0 } and var stays)
                    rest[key] = stays;
            return rest;
        }

        /// <summary>
        /// Completed and running quests follow the order of ids, but the custom order keeps its
        /// saved sequence: with ids [5, 3, 9] and a saved order of [9, 4, 5], the group gets [9,
        /// 5].
        /// </summary>
        public JsonObject MakeGroup(List<int> ids)
        {
            var group = new JsonObject
            {
                [Completed] = new JsonArray(ids.FindAll(completed.Contains).ConvertAll(id => (object)id)),
                [Running] = new JsonArray(ids.FindAll(saves.ContainsKey).ConvertAll(id => saves[id])),
            };
            if (customOrder.FindAll(ids.Contains) is { Count: > 0 } order)
                group[Order] = new JsonArray(order.ConvertAll(id => (object)id));
            var states = new JsonObject();
            foreach (var id in ids.FindAll(conditions.ContainsKey))
                states[id.ToString(CultureInfo.InvariantCulture)] = conditions[id];
            if (states.Count > 0)
                group[Conditions] = states;
            return group;
        }

        JsonObject TakeFromGroup(JsonObject group)
        {
            // The removals work on a new object, so the group that was read keeps its entries.
            var rest = new JsonObject(group);
            TakeFromArray(rest, Completed, QuestManager.IdOf, (id, _) => completed.Add(id));
            TakeFromArray(rest, Running, save => (save as JsonObject).Get(QuestManager.QuestList.IdKey, -1), (id, save) => saves.TryAdd(id, save));
            TakeFromArray(rest, Order, QuestManager.IdOf, (id, _) => customOrder.AddOnce(id));
            rest.Remove(Conditions, out var written);
            var states = new JsonObject();
            // Conditions are keyed by the quest's id as text. An entry stays if its quest is not
            // known or its value is not an object.
            foreach (var (key, value) in written as JsonObject ?? [])
                if (value is JsonObject && Known.Contains(QuestManager.IdOf(key)))
                    conditions.TryAdd(QuestManager.IdOf(key), value);
                else
                    states[key] = value;
            if (states.Count > 0)
                rest[Conditions] = states;
            return rest;
        }

        /// <summary>
        /// Splits the array by id: with 4 known, ids 4, 7 and -1 hand 4 to take, leave 7 and drop
        /// -1. A running save without an id reads as -1 and is dropped the same way. The key
        /// disappears when nothing stays.
        /// </summary>
        void TakeFromArray(JsonObject group, string key, Func<object, int> idOf, Action<int, object> take)
        {
            group.Remove(key, out var written);
            var stay = new JsonArray();
            foreach (var element in written as JsonArray ?? [])
                if (Known.Contains(idOf(element)))
                    take(idOf(element), element);
                else if (idOf(element) >= 0)
                    stay.Add(element);
            if (stay.Count > 0)
                group[key] = stay;
        }
    }
}
