namespace Vantor.Game;

/// <summary>Shows or hides the step bubbles of the background room.</summary>
public class TutorialStageSetModeRoomBubble : TutorialAction
{
    public const string Name = "Interior/ShowOrHideRoomBubble";

    [Stored] bool _show;

    protected override void Begin()
    {
        InteriorViewController.BubbleShow = _show;
        Complete();
    }
}
