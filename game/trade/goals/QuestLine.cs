namespace Vantor.Game;

/// <summary>The view model of a plain objective line.</summary>
public class QuestLine : BindableGUIItem<QuestActions.Objective>
{
    public BDSprite Icon { get; } = new();
    public BDString Description { get; } = new("Objective Goes Here");
    public BDNumber Progress { get; } = new(1);
    public BDNumber ProgressMax { get; } = new(3);
    public BDString ProgressLabel { get; } = new("1/3");
    public BDBool IsComplete { get; } = new();
    public BDAction Show { get; } = new();

    public void ShowAction()
    {
        var objective = DataContext;
        if (objective.IsComplete)
            return;
        GUIManager.Instance.CloseAllWindows(false);
        objective.Show();
    }

    protected override void ApplyData(QuestActions.Objective _objective)
    {
        Icon.Value = _objective.Icon;
        Description.Value = _objective.Text;
        IsComplete.Value = _objective.IsComplete;
        ProgressLabel.Value = FormattableString.Invariant($"{_objective.Progress}/{_objective.MaxProgress}");
        Progress.Value = _objective.Progress;
        ProgressMax.Value = _objective.MaxProgress;
        Show.Value = ShowAction;
    }
}
