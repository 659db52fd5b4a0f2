namespace Vantor.SDK;

/// <summary>Offers the quests of another scene to the binders of a row.</summary>
public class UIInactiveQuest : BindableGUIItem<BDQuestScene>
{
    public BDSprite SceneIcon { get; } = new();
    public BDString SceneName { get; } = new("Location Name");
    public BDList<QuestData> Quests { get; } = new();
    public BDNumber QuestsCount { get; } = new(3);

    protected override void ApplyData(BDQuestScene group)
    {
        SceneIcon.Value = group.SceneIcon.Value;
        SceneName.Value = group.SceneName.Value;
        Quests.Replace(group.Quests.Value);
        QuestsCount.Value = Quests.Value.Count;
    }
}
