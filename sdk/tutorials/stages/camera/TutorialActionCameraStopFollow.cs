namespace Vantor.SDK;

/// <summary>The camera stops following its target.</summary>
public class TutorialActionCameraStopFollow : TutorialAction
{
    protected override void Begin()
    {
        GameCamera.Instance.StopFollow();
        Complete();
    }
}
