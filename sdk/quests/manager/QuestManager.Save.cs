namespace Vantor.SDK;

// The quests in the profile: one section for the global lists and all completed quests, and one for the lists of each scene.
public partial class QuestManager
{
    internal const string CompletedKey = "_cmp";

    // What the profile holds of quests and lists that the game does not know now. It is written back as it was read.
    readonly HashSet<int> unknownCompleted = [];
    JsonObject unknownGlobal = [], unknownScene = [];

    public override SerializationSystem GetSerializationSystem => SerializationSystem.MultiScene;

    public override JsonObject Serialize()
    {
        var data = Write(QuestGroups, unknownGlobal);
        data[CompletedKey] = new JsonArray([.. IdsOf(completeQuests), .. unknownCompleted]);
        return data;
    }

    public override JsonObject SerializeScene() => Write(SceneQuestGroups, unknownScene) is { Count: > 0 } data ? data : null;

    public override void BeforeDeserialize(JsonObject _data) => BuildLists();

    public override void DeserializeScene(JsonObject _data) => unknownScene = Read(SceneQuestGroups, _data);

    public override void Deserialize(JsonObject _data)
    {
        unknownGlobal = Read(QuestGroups, _data);
        unknownCompleted.Clear();
        if (Player.IsCurrent)
        {
            IsLoaded = true;
            // Subscribed anew, so that the tutorials of the scene begin first and can hold the quests back.
            Player.OnAfterLoaded -= AfterLoaded;
            Player.OnAfterLoaded += AfterLoaded;
        }
        if (_data.TryGet(CompletedKey, out JsonArray completed) && completed != null)
            ReadCompleted(completed);
        else
            foreach (var (section, _) in Player.GetComponentData(this, Player.GetCurrentlyLoadingProfile(), false, true))
                foreach (var (_, list) in section)
                    ReadCompleted((list as JsonObject).Get<JsonArray>(QuestList.CompletedKey));
        // A list that has lost a quest, by damage or by an update, must not give and pay it again.
        foreach (var list in AllQuests)
            list.Complete(completeQuests);
    }

    public override void DeserializeCompatibility(JsonObject _data, JsonObject _sceneData, bool _isMainScene, SerializationSystem _previous)
    {
        DeserializeScene(_isMainScene ? _data : _sceneData);
        Deserialize(_data);
        if (!_isMainScene)
            return;
        // Both kinds of lists stood in one section, and each goes to its own now.
        unknownScene.Clear();
        foreach (var list in SceneQuestGroups)
            unknownGlobal.Remove(list.Key);
    }

    /// <summary>An id of the saved game, or -1 for anything else.</summary>
    internal static int IdOf(object saved) => ExSystemObject.Cast(saved, -1);

    static JsonArray IdsOf(IEnumerable<QuestData> quests) => new(quests.Select(quest => (object)quest.ID));

    static JsonObject Write(QuestList[] lists, JsonObject unknown)
    {
        var data = new JsonObject(unknown);
        foreach (var list in lists)
            data[list.Key] = list.Serialize();
        return data;
    }

    /// <summary>Returns what the section holds for other lists.</summary>
    JsonObject Read(QuestList[] lists, JsonObject data)
    {
        if (!Player.IsCurrent)
            return [];
        var unknown = new JsonObject(data ?? []);
        unknown.Remove(CompletedKey);
        foreach (var list in lists)
        {
            list.Owner = this;
            list.Deserialize(data?.GetValueOrDefault(list.Key) as JsonObject);
            completeQuests.UnionWith(list.CompleteQuestsLocal);
            unknown.Remove(list.Key);
        }
        return unknown;
    }

    void ReadCompleted(JsonArray ids)
    {
        foreach (var saved in ids ?? [])
            if (QuestDatabase.Get(IdOf(saved)) is { } quest)
                completeQuests.Add(quest);
            else if (IdOf(saved) >= 0)
                unknownCompleted.Add(IdOf(saved));
    }
}
