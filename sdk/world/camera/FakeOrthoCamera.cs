namespace Vantor.SDK;

/// <summary>Makes a perspective camera sort what it draws along its view direction, then removes itself.</summary>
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
