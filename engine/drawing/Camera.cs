namespace Vantor.Engine;

/// <summary>
/// A camera that looks along its transform's +z. Screen points are pixels from the bottom left, and viewport points go from 0 to 1. Their z is the
/// distance along the view direction.
/// </summary>
public partial class Camera : SceneComponent
{
    static readonly List<Camera> all = [];

    /// <summary>The enabled cameras of active objects, in no particular order.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>The first enabled camera on an object tagged "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in all)
                if (camera.SceneObject.Tag == "MainCamera")
                    return camera;
            return null;
        }
    }

    [Description("without perspective")]
    public bool Orthographic;

    [Description("half the height of the view without perspective")]
    public float Size = 5;

    [Description("the vertical field of view in degrees")]
    public float FieldOfView = 60;
    public float Near = 0.3f;
    public float Far = 1000;

    [Description("cameras draw in rising order")]
    public int Order;

    [Description("the layers it shows, one bit each")]
    public int LayerMask = -1;

    /// <summary>Its picture's size in pixels: the target's, or the window's.</summary>
    public int PixelWidth => PixelSize.X;

    /// <inheritdoc cref="PixelWidth"/>
    public int PixelHeight => PixelSize.Y;

    /// <summary>Width over height of its picture.</summary>
    public float Aspect => PixelSize is var size && size.Y > 0 ? size.X / (float)size.Y : 1;

    /// <summary>The projection from camera space, which looks along -z, to -1..1 on all axes (row vectors).</summary>
    public Matrix4x4 Projection => Orthographic
        ? Maths.Orthographic(-Size * Aspect, Size * Aspect, -Size, Size, Near, Far)
        : Maths.Perspective(FieldOfView, Aspect, Near, Far);

    /// <summary>The matrix from camera space, which looks along -z, to world space. It ignores the object's scale.</summary>
    public Matrix4x4 CameraToWorld
    {
        get
        {
            var turn = Matrix4x4.CreateFromQuaternion(Transform.Rotation);
            turn.Translation = Transform.Position;
            return Matrix4x4.CreateScale(1, 1, -1) * turn;
        }
    }

    /// <summary>The matrix from world space to camera space, which looks along -z.</summary>
    public Matrix4x4 WorldToCamera => Matrix4x4.Invert(CameraToWorld, out var inverse) ? inverse : Matrix4x4.Identity;

    /// <summary>The matrix from world space to what the camera sees, which reaches from -1 to 1 on all axes.</summary>
    public Matrix4x4 WorldToClip => WorldToCamera * Projection;

    Int2 PixelSize
    {
        get
        {
            var size = GameLoop.ScreenSize;
            ReadTargetSize(ref size);
            return size;
        }
    }

    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, WorldToCamera);
        var clip = Vector4.Transform(new Vector4(seen, 1), Projection);
        return new(clip.X / clip.W / 2 + 0.5f, clip.Y / clip.W / 2 + 0.5f, -seen.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        float height = Orthographic ? Size : MathF.Tan(FieldOfView * MathF.PI / 360) * point.Z;
        var seen = new Vector3((point.X * 2 - 1) * height * Aspect, (point.Y * 2 - 1) * height, point.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    public Vector3 WorldToScreen(Vector3 point) => WorldToViewport(point) * PixelScale;
    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / PixelScale);

    /// <summary>Returns the ray through a viewport point, starting at the near plane.</summary>
    public Ray ViewportRay(Vector2 point)
    {
        var origin = ViewportToWorld(new(point, Near));
        return new(origin, Orthographic ? Transform.Forward : origin - Transform.Position);
    }

    /// <summary>Returns the ray through a pixel, starting at the near plane.</summary>
    public Ray ScreenRay(Vector2 point) => ViewportRay(point / new Vector2(PixelScale.X, PixelScale.Y));

    Vector3 PixelScale => new(Math.Max(PixelWidth, 1), Math.Max(PixelHeight, 1), 1);

    /// <summary>Replaces the window's size by the target's, if there is one.</summary>
    partial void ReadTargetSize(ref Int2 size);

    protected override void WhenEnabled() => all.Add(this);

    protected override void WhenDisabled()
    {
        all.Remove(this);
        // The device may keep the list for long, and with it the whole scene.
        View.Forget();
    }
}
