namespace Vantor.Game;

/// <summary>Frames the first piece among the targets, or moves a hand from it to the second.</summary>
public class TutorialActionMergeArrow : TutorialAction
{
    public enum ArrowMode
    {
        OneItem = 0,
        TwoItem = 1,
    }

    [Stored] ArrowMode arrowMode;

    public bool TwoItemMode => arrowMode == ArrowMode.TwoItem;

    protected override void Begin()
    {
        FloatingGUI.Hide(Root);
        var views = this.TargetElements();
        if (!TwoItemMode && views.Count > 0)
            FloatingGUI.FrameShow(Root, views[0].Transform);
        else if (TwoItemMode && views.Count > 1)
        {
            FloatingGUI.HandBegin(Root, views[0].Transform, Easing.easeInOutBack);
            FloatingGUI.HandAppend(Root, views[1].Transform, Easing.easeInOutCirc);
        }
        Complete();
    }
}
