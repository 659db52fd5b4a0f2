namespace Vantor.Game;

/// <summary>Fills a quest box with a reward for a video, and with how many of the day's views are used.</summary>
public class VideoOfferViewController : SceneComponent
{
    [Stored] protected UIQuestBox questBox;

    [Stored, Description("L in its count is the player's level")]
    protected ItemDynamic reward = new();

    [Stored, Description("the ad tag")]
    protected string ActionID = "";

    [Stored, Description("a text key; {0} is the used and the possible views, as in 1/2")]
    protected string titleText = "video_quest_title";

    [Stored, Description("a text key; {0} is the views of a day")]
    protected string descriptionText = "video_quest_description";

    public UIQuestBox QuestBox => questBox;

    /// <summary>Null when no item is set. Windows are created before the profile is loaded.</summary>
    public Item rewardOnLevel => reward.Data == null ? null : reward.AsItem(new Expression.Arg("L", Player.Current == null ? 1 : Player.Current.level));

    public (int Pool, int Used) GetPoolCount()
    {
        var pool = AdsVantor.GetPoolSize(ActionID);
        return (pool, pool - AdsVantor.GetLeftCount(ActionID));
    }

    public void OnQuestButtonTap() => VideoOfferQuestController.QuestButtonPressed(ActionID, rewardOnLevel);

    public virtual void ChangedLanguage(LanguageCode code) => OnUpdateData();

    public virtual void OnUpdateData()
    {
        if (!IsActiveAndEnabled || GUIManager.IsInitializing)
            return;
        questBox.Mode = VideoOfferQuestController.Status(ActionID);
        var (pool, used) = GetPoolCount();
        SetTextInfo(pool, used);
        questBox.SetReward(rewardOnLevel);
    }

    public virtual void SetTextInfo(int pool, int used)
    {
        SetTitle(pool, used);
        questBox.Description.text = Language.Get(descriptionText, $"{pool}");
    }

    protected void SetTitle(int pool, int used) => questBox.Title.text = Language.Get(titleText, $"{used}/{pool}");

    protected override void WhenCreated()
    {
        VideoOfferQuestController.OnUpdateData += OnUpdateData;
        AdsVantor.OnVideoReady += OnUpdateData;
        LanguageReciever.OnLanguageChanged += ChangedLanguage;
        questBox.QuestButtonTap += OnQuestButtonTap;
    }

    protected override void WhenEnabled() => OnUpdateData();

    protected override void WhenDestroyed()
    {
        VideoOfferQuestController.OnUpdateData -= OnUpdateData;
        AdsVantor.OnVideoReady -= OnUpdateData;
        LanguageReciever.OnLanguageChanged -= ChangedLanguage;
        questBox.QuestButtonTap -= OnQuestButtonTap;
    }
}
