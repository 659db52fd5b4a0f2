namespace Vantor.SDK;

/// <summary>Lists the quests that wait in other scenes. It reads the profile again whenever it is switched on.</summary>
public class UIInactiveQuestList : SceneComponent, IViewModel
{
    [Description("the scenes to look at, in the order shown")]
    public List<SceneDescription> Descriptions = [];

    public Filter QuestFilter = new();

    bool isReady;

    public BDList<BDQuestScene> Scenes { get; } = new();

    public void Refresh()
    {
        if (isReady)
            Scenes.Replace(GetScenesWithQuests());
    }

    public List<BDQuestScene> GetScenesWithQuests() => LoadData(GetExistingData());

    public IEnumerable<(SceneDescription Scene, string Text)> GetExistingData()
    {
        foreach (var description in Descriptions)
            foreach (var (scene, text) in SavedSceneQuests.Sections())
                if (scene == description.SceneSaveKey)
                    yield return (description, text);
    }

    /// <summary>Makes a group for each saved list that has a quest which passes the filter.</summary>
    public List<BDQuestScene> LoadData(IEnumerable<(SceneDescription Scene, string Text)> sections)
    {
        var groups = new List<BDQuestScene>();
        foreach (var (description, text) in sections)
            foreach (var list in SavedSceneQuests.ReadLists(text))
            {
                var group = new BDQuestScene(description);
                group.Quests.Replace(list.ConvertAll(static saved => saved.Quest).FindAll(QuestFilter.Check));
                if (group.Quests.Value.Count > 0)
                    groups.Add(group);
            }
        return groups;
    }

    protected override void WhenCreated()
    {
        isReady = Player.Current != null && Player.Current.IsLoadedSuccessfully;
        Player.OnUnload += ProfileUnloaded;
        Player.OnLoaded += ProfileLoaded;
    }

    protected override void WhenEnabled() => Refresh();

    protected override void WhenDestroyed()
    {
        Player.OnUnload -= ProfileUnloaded;
        Player.OnLoaded -= ProfileLoaded;
    }

    void ProfileUnloaded(Player player)
    {
        isReady = false;
        Scenes.Clear();
    }

    void ProfileLoaded(Player player, bool isFirstLoad)
    {
        isReady = true;
        if (IsActiveAndEnabled)
            Refresh();
    }

    public class SceneDescription
    {
        [Description("the key in the SceneData of that scene")]
        public string SceneSaveKey;

        public Sprite Icon;
        public StringLocale Locale = new();
    }

    public class Filter
    {
        [Category, Description("the categories that pass; all when there are none")]
        public int[] Categories = [];

        public bool Check(QuestData quest) => Categories.Length == 0 || Array.IndexOf(Categories, quest.Category) >= 0;
    }
}
