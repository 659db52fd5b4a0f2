using System.ComponentModel;

namespace Vantor.Game;

/// <summary>
/// Lets a lesson pass only while it has something to teach. It stops the lesson for good when the quest's goals are met already, and holds
/// it in a game that was started without its opening.
/// </summary>
public class TutorialConditionLessonDue : TutorialCondition
{
    [Description("the quest that the lesson helps with; it may be left out")]
    public QuestData.Reference Quest;

    bool IsQuestDone => Quest.Entry != null && (QuestManager.Current.IsComplete(Quest) || (QuestManager.Current.GetActive(Quest) is { } order
        && order.ActiveIndex > 0 && order.Acts[order.ActiveIndex..].TrueForAll(static act => act.IsComplete())));

    protected override void Begin()
    {
        if (!TutorialActionOpeningComic.IsWanted)
            return;
        if (IsQuestDone && Root is TutorialBase lesson)
            lesson.Stop();
        else
            Complete();
    }
}
