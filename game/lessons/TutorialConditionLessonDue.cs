namespace Vantor.Game;

/// <summary>
/// Lets a lesson run only while it has something to teach. It stops the lesson when the player has done already what it is about, or later when
/// the quest ends. In a game that was started without its opening it waits for ever.
/// </summary>
public class TutorialConditionLessonDue : TutorialCondition
{
    /// <summary>The quest of each lesson that has passed this stage.</summary>
    static readonly UntilStop<QuestData> taught = new();

    [Description("the quest that the lesson helps with; it may be left out")]
    public QuestData.Reference Quest;

    [Description("what the lesson sends the player to buy. While one stands unfinished, the lesson has nothing to teach")]
    public EntityData.Reference Purchase;

    [Description("without a target the lesson has nothing to teach")]
    public bool NeedsTarget;

    [Description("the feat that counts what the lesson teaches"), Id(typeof(AchievementDatabase))]
    public int Feat = -1;

    static TutorialConditionLessonDue() => QuestManager.OnQuestComplete += StopLessonsOf;

    bool AreGoalsMet => QuestManager.Current.IsComplete(Quest) || QuestManager.Current.GetActive(Quest) is { ActiveIndex: > 0, AreGoalsMet: true };
    bool IsFeatBegun => Feat >= 0 && AchievementManager.Current.Achievements.GetValueOrDefault(Feat) is { } feat && (feat.Steps > 0 || feat.LevelIndex > 0);

    protected override void Begin()
    {
        if (!TutorialActionOpeningComic.IsWanted)
            return;
        if ((Quest.Entry != null && AreGoalsMet) || IsFeatBegun || ExItems.FindUnfinished(Purchase.Entry) is { } || (NeedsTarget && Targets.Count == 0))
        {
            ((TutorialBase)Root).Stop();
            return;
        }
        if (Quest.Entry != null)
            taught[Root] = Quest.Entry;
        Complete();
    }

    static void StopLessonsOf(QuestActionsOrder order)
    {
        foreach (var (lesson, quest) in new Dictionary<ITutorialStageController, QuestData>(taught.All))
            if (quest == order.OwnerQuest)
                ((TutorialBase)lesson).Stop();
    }
}
