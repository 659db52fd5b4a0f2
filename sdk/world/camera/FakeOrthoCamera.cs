namespace Vantor.SDK;

/// <summary>Lets a camera with perspective sort what it draws along its view, and is gone.</summary>
public class FakeOrthoCamera : SceneComponent
{
    protected override void WhenCreated()
    {
        var camera = SceneObject.Get<Camera>();
        if (camera != null)
            camera.SortAxis = Vector3.Zero;
        Destroy(this);
    }
}
