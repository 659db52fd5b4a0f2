namespace Vantor.SDK;

/// <summary>Hides or shows the pointers of the root, also those that it will show later.</summary>
public class QuestActionsArrowsEnable : TutorialAction
{
    public bool IsVisible = true;

    protected override void Begin()
    {
        FloatingGUI.SetVisible(Root, IsVisible);
        Complete();
    }
}
