namespace Vantor.SDK;

/// <summary>Gives any module the game's camera, and converts between the pointer and the world.</summary>
public static class ExCamera
{
    /// <summary>Returns the game's camera. If it is not set or returns null, use <see cref="Camera.Main"/>.</summary>
    public static Func<Camera> RequestCamera;

    /// <summary>Raised when another camera starts to show the game.</summary>
    public static event Action<Camera> OnUpdatedCamera;

    public static readonly Plane GroundPlane = new(Vector3.UnitY, 0);

    public static void UpdateCamera(Camera camera) => OnUpdatedCamera?.Invoke(camera);

    /// <summary>The pointer, from 0 to 1 across the screen.</summary>
    public static Vector2 MouseViewport(Camera _camera) => Pointer.Position / Vector2.Max(Pointer.ScreenSize, Vector2.One);

    public static Vector3 MousePixels(Camera _camera) => new(Pointer.Position, 0);

    /// <summary>Returns the ray through the pointer. A camera without a size is given one first.</summary>
    public static Ray MouseRay(Camera _camera)
    {
        if (_camera.Size < 0.1f)
            _camera.Size = 3;
        return _camera.ViewportRay(MouseViewport(_camera));
    }

    /// <summary>Projects a point onto the ground along the camera's view. Without a camera, returns the point itself.</summary>
    public static Vector3 PointRaycast(Camera _camera, Vector3 _worldPoint) => PointRaycast(_camera, _worldPoint, GroundPlane);

    /// <summary>Moves a point along the camera's view onto a plane, whichever side of the plane it is on.</summary>
    public static Vector3 PointRaycast(Camera _camera, Vector3 _worldPoint, Plane _plane) =>
        _camera == null ? _worldPoint : LineToPlane(_worldPoint, _camera.Transform.Forward, _plane);

    /// <summary>Where a line meets a plane, on either side of the given point; that point when they are parallel.</summary>
    public static Vector3 LineToPlane(Vector3 point, Vector3 direction, Plane plane)
    {
        var toward = Vector3.Dot(direction, plane.Normal);
        return Maths.Same(toward, 0) ? point : point - direction * (plane.DistanceTo(point) / toward);
    }

    /// <summary>A ray from a point of the viewport, worked out from the camera's matrices. It points against the camera's view.</summary>
    public static Ray ViewportPointToRayEx(this Camera cam, Vector3 pos)
    {
        Matrix4x4.Invert(cam.Projection, out var unproject);
        var origin = Vector4.Transform(new Vector4(2 * pos.X - 1, 2 * pos.Y - 1, 0, 1), unproject * cam.CameraToWorld);
        return new Ray(new Vector3(origin.X, origin.Y, origin.Z) / origin.W, Vector3.Transform(-Vector3.UnitZ, cam.Transform.Rotation));
    }
}
