namespace Vantor.Game;

/// <summary>Makes the camera of its object the one through which the screw puzzle is touched.</summary>
public class ScrewGameCameraSetter : SceneComponent
{
    Camera _camera;

    protected override void WhenCreated()
    {
        _camera = SceneObject.Get<Camera>();
        if (_camera != null)
            ScrewGame.GameCamera = _camera;
    }
}
