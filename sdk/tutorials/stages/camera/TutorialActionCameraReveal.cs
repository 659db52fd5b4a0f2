namespace Vantor.SDK;

/// <summary>Moves the view only as far as the first target must move to be seen beside the buttons and below an arrow.</summary>
public class TutorialActionCameraReveal : TutorialAction
{
    [Description("the margins at the left, bottom, right and top, as fractions of the screen")]
    public Vector4 Margins = new(0.15f, 0.2f, 0.1f, 0.3f);

    protected override void Begin()
    {
        if (this.TargetObjects() is [var target, ..])
            GameCamera.Instance.ShowWhole(target, Margins);
        Complete();
    }
}
