namespace Vantor.SDK;

/// <summary>Presents the first target with an arrow, a close-up and a vignette, until the player taps.</summary>
public class TutorialActionCameraShowObject : TutorialAction
{
    protected override void Begin()
    {
        if (this.TargetObjects() is [var target, ..])
            GameCamera.Instance.ShowObject(target, Root, true, Vector3.Zero, true);
        Complete();
    }
}
