namespace Vantor.SDK;

/// <summary>Quest lists that come with other content, such as a season. They have to be registered before the profile is read.</summary>
public class ExternalQuests : DataAsset, IRegistrable
{
    public enum Scopes
    {
        Global = 0,
        SpecificScene = 1,

        /// <summary>The list runs in every scene, with a state of its own in each.</summary>
        EachScene = 2,
    }

    [Description("stands before the keys of its lists in the saved game")]
    public string Key = "";

    public List<ScopedQuests> Quests = [];

    readonly Dictionary<QuestManager.QuestList, QuestManager.QuestList> instances = [];

    public void Register() => QuestManager.ExternalQuestRegister(this);
    public void Unregister() => QuestManager.ExternalQuestUnregister(this);

    /// <summary>The running copies of its global lists, or of those for the present scene.</summary>
    public IEnumerable<QuestManager.QuestList> GetLists(bool isGlobalScope)
    {
        foreach (var entry in Quests)
        {
            var fits = entry.Scope switch
            {
                Scopes.Global => isGlobalScope,
                Scopes.SpecificScene => !isGlobalScope && SceneData.GetMainScene().Name == entry.SceneName,
                Scopes.EachScene => !isGlobalScope,
                _ => true,
            };
            if (!fits)
                continue;
            if (!instances.TryGetValue(entry.Quests, out var list))
            {
                instances[entry.Quests] = list = StoredFields.Copy(entry.Quests);
                list.Key = $"{Key}-{list.Key}";
                list.IsForEachScene = entry.Scope == Scopes.EachScene;
            }
            yield return list;
        }
    }

    public class ScopedQuests
    {
        public Scopes Scope;
        [Description("the scene, for the scope SpecificScene")] public string SceneName = "";
        public QuestManager.QuestList Quests = new();
    }
}
