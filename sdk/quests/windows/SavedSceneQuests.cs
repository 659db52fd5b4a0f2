namespace Vantor.SDK;

/// <summary>Reads the quests of other scenes from the profile, without loading those scenes.</summary>
static class SavedSceneQuests
{
    const string KeyPrefix = QuestManager.NameShort + "_";

    /// <summary>The saved quest section of each scene but the present one.</summary>
    public static IEnumerable<(string Scene, string Text)> Sections()
    {
        var present = SceneData.GetKey(SceneData.InstanceMain);
        foreach (var (key, text) in Player.GetLastLoadedProfile() ?? [])
            if (key.StartsWith(KeyPrefix, StringComparison.Ordinal) && key[KeyPrefix.Length..] != present)
                yield return (key[KeyPrefix.Length..], text);
    }

    /// <summary>The running and queued quests of each list in a section. A section that cannot be read is logged and has no lists.</summary>
    public static List<List<(QuestData Quest, JsonObject State)>> ReadLists(string section)
    {
        var lists = new List<List<(QuestData, JsonObject)>>();
        try
        {
            foreach (var (_, value) in JsonObject.FromJson(section))
            {
                if ((value as JsonObject).Get<JsonArray>(QuestManager.QuestList.RunningKey) is not { } running)
                    continue;
                lists.Add([]);
                foreach (JsonObject state in running)
                    if (QuestDatabase.Get(state.Get(QuestManager.QuestList.IdKey, -1)) is { } quest)
                        lists[^1].Add((quest, state));
            }
            return lists;
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
            return [];
        }
    }
}
