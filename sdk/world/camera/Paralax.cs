/*
 * Shifts a layer along the camera's right and up axes when the camera updates. Enabling it runs
 * Init at once if the camera exists, and otherwise waits for the camera's init event. Init reads
 * the axes and reference point that OnCameraUpdate then uses to place the layer and to switch its
 * visibility.
 */
namespace Vantor.SDK;

/// <summary>A parallax layer above or below the ground, such as clouds. It moves more or less than the ground when the view moves, and may drift.</summary>
public class Paralax : SceneComponent
{
    [Description("the fraction of the view's movement by which the layer moves the opposite way, horizontally and vertically")]
    public Vector2 ParalaxLevel = new(0.1f, 0.05f);
    [Description("a fixed shift to the right and upwards in the view")] public Vector2 ParalaxOffset;

    [Description("how it drifts, in units a second")]
    public Vector2 Speed;

    [Description("the drift restarts after this many units")]
    public Vector2 Size = Vector2.One;

    [Description("hidden together with the layer")]
    public Painter DisabledMesh;
    public bool DisableChildObjects;

    [Description("below this height in the picture the layer is hidden, at zoom 0 and at zoom 1")]
    public Vector2 YBorder;

    Vector3 startPosition, right, up, paralaxCenter;
    bool isVisible = true;

    bool isAnimated => Speed.LengthSquared() >= 1e-10f && Size.LengthSquared() >= 1e-10f;

    protected override void WhenCreated() => startPosition = Transform.Position;

    protected override void WhenEnabled()
    {
        if (GameCamera.Transform != null)
            Init();
        else
            GameCamera.OnCameraInit += Init;
    }

    protected override void WhenDisabled()
    {
        GameCamera.OnCameraUpdate -= OnCameraUpdate;
        // Removing a handler that is not subscribed does nothing, so this serves both ways of
        // enabling.
        GameCamera.OnCameraInit -= Init;
    }

    void Init()
    {
        GameCamera.OnCameraInit -= Init;
        // Unsubscribing first keeps a single subscription if Init runs again.
        GameCamera.OnCameraUpdate -= OnCameraUpdate;
        GameCamera.OnCameraUpdate += OnCameraUpdate;
        (right, up) = (GameCamera.Transform.Right, GameCamera.Transform.Up);
        paralaxCenter = GameCamera.PointRaycast(startPosition);
    }

    void OnCameraUpdate()
    {
        var away = paralaxCenter - GameCamera.PointCamera();
        // If PointCamera lies 10 units to the right of paralaxCenter, the dot product is -10, and
        // a level of 0.1 moves the layer 1 unit left.
        var shift = new Vector2(Vector3.Dot(away, right), Vector3.Dot(away, up)) * ParalaxLevel + ParalaxOffset;
        if (isAnimated)
            shift += new Vector2(Drift(Speed.X, Size.X), Drift(Speed.Y, Size.Y));
        // Starting from startPosition each time keeps the shifts from adding up.
        Transform.Position = startPosition + right * shift.X + up * shift.Y;

        // With a YBorder of (2, 6), the limit at zoom 0.5 is 4.
        var visible = Vector3.Dot(Transform.Position, up) > float.Lerp(YBorder.X, YBorder.Y, GameCamera.Instance.zoom);
        if (visible == isVisible)
            return;
        isVisible = visible;
        if (DisabledMesh != null)
            DisabledMesh.Enabled = visible;
        // Only children are deactivated, so this component keeps its subscription and can show
        // them again.
        for (var i = 0; DisableChildObjects && i < Transform.ChildCount; i++)
            Transform.Child(i).SceneObject.SetActive(visible);

        static float Drift(float speed, float size) => size == 0 ? 0 : FrameTime.Cycle(speed, size);
    }
}
