namespace Vantor.Game;

/// <summary>Fills a quest box with the texts of the offerwall.</summary>
public class OfferwallViewController : SceneComponent
{
    [Stored] UIQuestBox questBox;
    [Stored, Description("a text key")] string titleText = "offerwall_quest_title", descriptionText = "offerwall_quest_description";

    public UIQuestBox QuestBox => questBox;

    public void OnUpdateData()
    {
        questBox.Mode = OfferwallQuestController.Status();
        questBox.Title.text = titleText.Localize() ?? "";
        questBox.Description.text = descriptionText.Localize() ?? "";
    }

    public void OnLanguageChanged(LanguageCode code) => OnUpdateData();

    protected override void WhenCreated()
    {
        OfferwallQuestController.onUpdateData += OnUpdateData;
        questBox.QuestButtonTap += OfferwallQuestController.QuestButtonPressed;
        LanguageReciever.OnLanguageChanged += OnLanguageChanged;
    }

    protected override void WhenEnabled() => OnUpdateData();

    protected override void WhenDestroyed()
    {
        OfferwallQuestController.onUpdateData -= OnUpdateData;
        questBox.QuestButtonTap -= OfferwallQuestController.QuestButtonPressed;
        LanguageReciever.OnLanguageChanged -= OnLanguageChanged;
    }
}
