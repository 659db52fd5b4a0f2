namespace Vantor.SDK;

/// <summary>Offers one goal of a quest to the binders of a row.</summary>
public class UIQuestObjective : BindableGUIItem<QuestActions.Objective>
{
    const float MessageSeconds = 4;

    [Flags]
    public enum HideLabelIfFlags
    {
        OnComplete = 1,
        OnSingleStep = 2,
    }

    [Description("when there is no progress text")]
    public HideLabelIfFlags HideLabelIf = HideLabelIfFlags.OnComplete | HideLabelIfFlags.OnSingleStep;

    public BDSprite Icon { get; } = new();
    public BDString Description { get; } = new("Objective Goes Here");
    public BDNumber Progress { get; } = new(1);
    public BDNumber ProgressMax { get; } = new(3);
    public BDString ProgressLabel { get; } = new("1/3");
    public BDTimer Work { get; } = new();
    public BDBool IsComplete { get; } = new();
    public BDBool CanShow { get; } = new(true);
    public BDAction Show { get; } = new();

    /// <summary>Closes the windows, leads the player to what a goal is about, and says what to do there.</summary>
    public static void Lead(Action show, string text)
    {
        GUIManager.Instance.CloseAllWindows(false);
        SoaringText.Hide();
        show();
        // An arrow alone does not say what to do there.
        if (ExShow.Shown != null && SoaringText.instance is { IsActive: false })
            SoaringText.Show(text, MessageSeconds);
    }

    public void ShowAction()
    {
        // Closing its window may give the row to another goal.
        if (DataContext is { IsComplete: false } line)
            Lead(line.Show, line.Text);
    }

    protected override void ApplyData(QuestActions.Objective line)
    {
        if (line == null)
            return;
        Icon.Value = line.Icon;
        Description.Value = line.Text;
        IsComplete.Value = line.IsComplete;
        var hidesLabel = (line.IsComplete && HideLabelIf.HasFlag(HideLabelIfFlags.OnComplete))
            || (line.MaxProgress <= 1 && HideLabelIf.HasFlag(HideLabelIfFlags.OnSingleStep));
        ProgressLabel.Value = hidesLabel ? null : $"{line.Progress}/{line.MaxProgress}";
        ProgressMax.Value = line.MaxProgress;
        Progress.Value = line.Progress;
        Work.Value = line.Work;
        CanShow.Value = !line.IsComplete && line.CanShow;
        Show.Value = CanShow.Value ? ShowAction : null;
    }
}
