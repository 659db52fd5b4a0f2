namespace Vantor.SDK;

/// <summary>
/// Converts positions between the screen and the world. World positions are on the ground, and a raised point maps to the
/// ground point seen behind it.
/// </summary>
public partial class GameCamera
{
    /// <summary>The apparent shift along the ground for each unit of height.</summary>
    static Vector3 _heightPerCell;
    static Camera _guiCamera;

    /// <summary>The interface's camera; null when there is none.</summary>
    public static Camera GUICamera
    {
        get
        {
            if (_guiCamera == null)
                _guiCamera = FindGUICamera();
            if (_guiCamera == null)
                EngineLog.Error("Unable to find GUI Camera. Try adding GUICamera tag to it");
            return _guiCamera;
        }
    }

    /// <summary>The ground point under the pointer; zero when that is off the screen.</summary>
    public static Vector3 PointMouse()
    {
        Vector2 at = Pointer.Position, screen = Pointer.ScreenSize;
        return at.X >= 0 && at.Y >= 0 && at.X <= screen.X && at.Y <= screen.Y ? PointScreen2World(at) : Vector3.Zero;
    }

    /// <summary>The ground point in the middle of the view.</summary>
    public static Vector3 PointCamera() => Instance._show ? PointViewport2World(new(0.5f, 0.5f)) : Instance._scrollOffset;

    /// <summary>The camera's line of sight to a point.</summary>
    public static Ray RayTo(Vector3 worldPoint) => new(worldPoint - 100 * Camera.Transform.Forward, Camera.Transform.Forward);

    /// <summary>Returns the ground point on the camera's line of sight through a point.</summary>
    public static Vector3 PointRaycast(Vector3 worldPoint, Camera camera = null) =>
        ExCamera.PointRaycast(camera == null ? Camera : camera, worldPoint, _groundPlane);

    public static Vector3 PointRaycast(Ray ray) => ExCamera.LineToPlane(ray.Origin, ray.Direction, _groundPlane);

    public static Vector3 PointScreen2World(Vector2 screenPoint, Camera camera = null) =>
        PointViewport2World(screenPoint / Vector2.Max(Pointer.ScreenSize, Vector2.One), camera);

    public static Vector3 PointViewport2World(Vector2 viewportPoint, Camera camera = null) =>
        PointRaycast((camera == null ? Camera : camera).ViewportRay(viewportPoint.RoundClamp())).SetY(0);

    /// <summary>Converts a viewport point to the world for a camera with these matrices.</summary>
    public static Vector3 PointViewport2World(Vector2 viewportPoint, Matrix4x4 projection, Matrix4x4 cameraMatrix) =>
        PointRaycast(ViewportPointToRay(viewportPoint.RoundClamp(), projection, cameraMatrix)).SetY(0);

    public static Ray ViewportPointToRay(Vector2 viewportPoint, Matrix4x4 projection, Matrix4x4 cameraMatrix)
    {
        Matrix4x4.Invert(cameraMatrix * projection, out var toWorld);
        Vector3 near = Seen(-1), far = Seen(1);
        return new(near, far - near);

        Vector3 Seen(float depth)
        {
            var point = Vector4.Transform(new Vector4(viewportPoint * 2 - Vector2.One, depth, 1), toWorld);
            return new Vector3(point.X, point.Y, point.Z) / point.W;
        }
    }

    /// <summary>Returns the screen position of a world or interface object, or the pointer's position for null.</summary>
    public static Vector3 PointObject2Screen(Transform trans) => trans == null ? new(Pointer.Position, 0)
        : (trans is RectTransform ? GUICamera : Camera).WorldToScreen(trans.Position) with { Z = 0 };

    /// <summary>Returns the position at which interface objects in the world appear at a screen point.</summary>
    public static Vector3 PointScreen2FakeGUI(Vector3 screenPoint) => Camera.ScreenRay(new(screenPoint.X, screenPoint.Y)).At(100);
    public static Vector3 PointObject2FakeGUI(Transform trans) => PointScreen2FakeGUI(PointObject2Screen(trans));

    public static Vector3 PointHeightOffset(float height) => _heightPerCell * height;

    /// <summary>Returns the offset from an object's base to the ground point seen behind its centre.</summary>
    public static Vector3 PointHeightOffset(ISizeDefine target) => target == null ? Vector3.Zero : PointHeightOffset(target.Size.Y * 0.5f);

    /// <summary>The ground point seen behind a point.</summary>
    public static Vector3 PointFlattenHeight(Vector3 worldPosition) =>
        new(worldPosition.X + _heightPerCell.X * worldPosition.Y, 0, worldPosition.Z + _heightPerCell.Z * worldPosition.Y);

    /// <summary>Finds the centre of all targets that exist and are active. Returns false when there are none.</summary>
    public static bool PointCenter(List<Transform> targets, out Vector3 output)
    {
        var (sum, count) = (Vector3.Zero, 0);
        for (var i = targets.Count - 1; i >= 0; i--)
            if (IsValidTarget(targets[i]) && PointFlattenHeight(targets[i].Position) is var point && !float.IsNaN(point.X + point.Z))
                (sum, count) = (sum + point, count + 1);
        output = sum / Math.Max(count, 1);
        return count > 0;
    }

    /// <summary>The matrices that the camera would have at another zoom and place.</summary>
    public void CalculateMatrix(float zoom, Vector3 center, out Matrix4x4 cameraMatrix, out Matrix4x4 projection)
    {
        var camera = Camera;
        var size = GetZoomResult(zoom);
        projection = camera.Orthographic
            ? Maths.Orthographic(-size * camera.Aspect, size * camera.Aspect, -size, size, camera.Near, camera.Far)
            : Maths.Perspective(camera.FieldOfView, camera.Aspect, camera.Near, camera.Far);
        var toWorld = Matrix4x4.CreateFromQuaternion(Rig.Rotation);
        toWorld.Translation = camera.Orthographic ? center : center + Rig.Forward * size;
        Matrix4x4.Invert(Matrix4x4.CreateScale(1, 1, -1) * toWorld, out cameraMatrix);
    }

    /// <summary>The one nearest to the middle of the view, of those that meet the condition; null when there is none.</summary>
    public IPositionDefine FindNearest(IEnumerable<IPositionDefine> items, Func<IPositionDefine, bool> condition = null) =>
        Nearest(items, condition, static item => item.Position);

    public SceneObject FindNearest(IEnumerable<SceneObject> items) =>
        Nearest(items, static item => item != null, static item => item.Transform.Position);

    public T FindNearest<T>(IEnumerable<T> items, Func<T, bool> condition = null) where T : class, IObjectGetter =>
        Nearest(items, condition, static item => item.GetGameObject() is var shown && shown != null ? shown.Transform.Position : Vector3.Zero);

    /// <summary>The nearest to the middle of the view comes first.</summary>
    public void SortByDistance<T>(List<T> list) where T : IPositionDefine => SortByDistance(list, PointCamera());

    public void SortByDistance<T>(List<T> list, Vector3 center) where T : IPositionDefine => list.Sort((a, b) =>
        Vector3.DistanceSquared(a.Position, center).CompareTo(Vector3.DistanceSquared(b.Position, center)));

    static T Nearest<T>(IEnumerable<T> items, Func<T, bool> condition, Func<T, Vector3> place) where T : class
    {
        var center = PointCamera();
        var (nearest, least) = ((T)null, float.PositiveInfinity);
        foreach (var item in items)
            if ((condition == null || condition(item)) && Vector3.DistanceSquared(place(item), center) is var distance && distance < least)
                (nearest, least) = (item, distance);
        return nearest;
    }

    static Camera FindGUICamera()
    {
        if (SceneObject.WithTag("GUICamera") is { } tagged && tagged.Get<Camera>() is { } camera)
            return camera;
        foreach (var canvas in SceneObject.All<Canvas>())
            if (canvas.WorldCamera != null)
                return canvas.WorldCamera;
        return null;
    }

    void SetHeightPerCell()
    {
        var turn = Rig.Euler * (MathF.PI / 180);
        var (sin, cos) = MathF.SinCos(turn.Y);
        _heightPerCell = new Vector3(sin, 0, cos) / MathF.Tan(turn.X);
    }
}
