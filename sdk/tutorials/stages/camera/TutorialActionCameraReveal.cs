namespace Vantor.SDK;

/// <summary>Moves the view only as far as the first target must move to be seen beside the buttons and below an arrow.</summary>
public class TutorialActionCameraReveal : TutorialAction
{
    [Description("the margins at the left, bottom, right and top, as fractions of the screen")]
    public Vector4 Margins = GameCamera.MarginsOfButtons;

    protected override void Begin()
    {
        if (this.TargetObjects() is [var target, ..])
            GameCamera.Instance.ShowWhole(target, Margins);
        Complete();
    }
}
