namespace Vantor.Game;

/// <summary>Closes the speaker's window and the lesson's speech bubbles.</summary>
public class TutorialStageDialogClose : TutorialAction
{
    [Description("it also closes the bubbles of other lessons, and a line that was shown in this frame")]
    public bool forced;

    public bool Weak
    {
        get => !forced;
        set => forced = !value;
    }

    protected override void Begin()
    {
        BubbleDialog.Hide(forced ? null : Root);
        UITutorialInterface.Hide(Weak);
        Complete();
    }
}
