namespace Vantor.Game;

/// <summary>Moves the view only as far as the first target must move to be seen beside the buttons and below an arrow.</summary>
public class TutorialActionCameraReveal : TutorialAction
{
    protected override void Begin()
    {
        if (this.TargetObjects() is [var target, ..])
            GameCamera.Instance.ShowWhole(target, CoversMap.FindMargins(hasSign: true));
        Complete();
    }
}
