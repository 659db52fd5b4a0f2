namespace Vantor.SDK;

/// <summary>Starts a zoom and does not wait for it.</summary>
public class TutorialActionCameraZoom : TutorialAction
{
    public GameCamera.ZoomLevel Zoom = GameCamera.ZoomLevel.Normal;

    protected override void Begin()
    {
        GameCamera.Instance.Zoom(Zoom);
        Complete();
    }
}
