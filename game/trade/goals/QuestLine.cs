namespace Vantor.Game;

/// <summary>The view model of a plain objective line, which always shows its progress.</summary>
public class QuestLine : UIQuestObjective
{
    public QuestLine() => HideLabelIf = 0;

    protected override void ApplyData(QuestActions.Objective _objective)
    {
        base.ApplyData(_objective);
        Show.Value = ShowAction;
    }
}
