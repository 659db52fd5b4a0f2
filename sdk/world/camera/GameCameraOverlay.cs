namespace Vantor.SDK;

/// <summary>Lets its camera draw over the picture of the game's camera.</summary>
[Needs(typeof(Camera))]
public class GameCameraOverlay : SceneComponent
{
    protected override void WhenStarted()
    {
        var own = SceneObject.Get<Camera>();
        (own.Overlay, own.Order) = (true, GameCamera.MainCamera.Order);
    }
}
