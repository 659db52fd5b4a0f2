namespace Vantor.SDK;

/// <summary>The quests of one list that wait in another scene.</summary>
public class BDQuestScene : IViewModel
{
    public BDQuestScene() { }

    public BDQuestScene(UIInactiveQuestList.SceneDescription description) => (SceneIcon.Value, SceneName.Value) = (description.Icon, description.Locale.Text);

    public BDSprite SceneIcon { get; } = new();
    public BDString SceneName { get; } = new();
    public BDList<QuestData> Quests { get; } = new();
}
