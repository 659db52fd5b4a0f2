namespace Vantor.SDK;

/// <summary>
/// The rectangle of ground that the view may show, centred on the object and rotated with it. It has a soft margin at its edges: the player can drag
/// the view into the margin, and the view then springs back.
/// </summary>
public class GameCameraBorder : SceneComponent
{
    /// <summary>How the soft margin is applied.</summary>
    public enum SoftBorderMode
    {
        Disable = 0,

        /// <summary>Pushes the view out of the margin gradually.</summary>
        Enable = 1,

        /// <summary>Keeps the view out.</summary>
        Instant = 2,
    }

    [Flags]
    public enum Axis
    {
        X = 1,
        Y = 2,
        Both = X | Y,
    }

    const int Left = 0, Bottom = 1, Right = 2, Top = 3;

    static readonly Vector2[] ViewportPoints = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];

    // These arrays are shared, and are overwritten by each call of the methods that return them.
    static readonly Vector2[] BorderPointsTemp = new Vector2[4];
    static readonly Vector3[] BorderPointsTemp3D = new Vector3[4];

    [Description("width and depth")]
    public Vector2 Size = new(25, 25);

    [Description("the margin's width at the sides, and at the near and far edge")]
    public Vector2 SoftBorder = new(2, 2);

    [Description("how quickly the margin pushes, a second; 0 for no margin")]
    public float SoftBorderStrength;

    [Description("stretches the camera's range of zoom in this scene")]
    public float ZoomMultiplier = 1;

    Transform trans;
    Vector2 halfSize;

    protected override void WhenCreated() => (trans, halfSize) = (Transform, Size * 0.5f);

    /// <summary>Returns the nearest point on which the view may be centred.</summary>
    public Vector3 LimitWorldPosition(Vector3 pos, SoftBorderMode softBorder)
    {
        var center = LimitWithingShape(ToPlane(pos), GetViewLocalBorders(), softBorder);
        return trans.ToWorld(new(center.X, 0, center.Y));
    }

    /// <summary>The farthest zoom at which the view fits into the rectangle.</summary>
    public float FindMaxZoom(float precision, Axis axisFilter)
    {
        float low = 0, high = 1, zoom = 1;
        for (var i = 0; i < 20; i++)
        {
            GameCamera.Instance.CalculateMatrix(zoom, Transform.Position, out var cameraMatrix, out var projection);
            if (IsFit(GetGroundPoints(projection, cameraMatrix), axisFilter))
                low = zoom;
            else
                high = zoom;
            if (high - low < precision)
                return low;
            zoom = (low + high) * 0.5f;
        }
        return zoom;
    }

    public bool IsFit(Vector3[] points, Axis axisFilter)
    {
        foreach (var point in points)
        {
            var local = Vector2.Abs(Transform.ToLocal(point).xz());
            if ((axisFilter.HasFlag(Axis.X) && local.X >= Size.X * 0.5f) || (axisFilter.HasFlag(Axis.Y) && local.Y >= Size.Y * 0.5f))
                return false;
        }
        return true;
    }

    /// <summary>The corners of what a camera with these matrices shows of the ground.</summary>
    static Vector3[] GetGroundPoints(Matrix4x4 projectionMatrix, Matrix4x4 cameraMatrix)
    {
        for (var i = 0; i < 4; i++)
            BorderPointsTemp3D[i] = GameCamera.PointViewport2World(ViewportPoints[i], projectionMatrix, cameraMatrix);
        return BorderPointsTemp3D;
    }

    /// <summary>Returns the corners of the view relative to its centre.</summary>
    Vector2[] GetViewLocalBorders()
    {
        var center = ToPlane(GameCamera.PointViewport2World(new(0.5f, 0.5f)));
        for (var i = 0; i < 4; i++)
            BorderPointsTemp[i] = ToPlane(GameCamera.PointViewport2World(ViewportPoints[i])) - center;
        return BorderPointsTemp;
    }

    Vector2 ToPlane(Vector3 point) => trans.ToLocal(point.SetY(0)).xz();

    Vector2 LimitWithingShape(Vector2 cameraCenter, Vector2[] corners, SoftBorderMode softBorder)
    {
        var isSoft = SoftBorderStrength > 0;
        var result = cameraCenter + WayInto(halfSize - (isSoft && softBorder == SoftBorderMode.Instant ? SoftBorder : Vector2.Zero), cameraCenter, corners);
        // The push starts from the position clamped to the edges, or a view dragged across an edge would jump. It never
        // exceeds the full distance back, however long the frame took.
        return isSoft && softBorder == SoftBorderMode.Enable
            ? result + WayInto(halfSize - SoftBorder, result, corners) * MathF.Min(FrameTime.SmoothDelta * SoftBorderStrength, 1) : result;
    }

    /// <summary>
    /// Returns how far a view must move for its corners to lie within edges at the given distance from the centre.
    /// </summary>
    static Vector2 WayInto(Vector2 edges, Vector2 center, Vector2[] corners)
    {
        // This holds how far the corners lie past each edge. A negative value is the space that is left.
        Vector4 over = new(float.NegativeInfinity);
        foreach (var corner in corners)
        {
            var at = center + corner;
            var past = Vector2.Abs(at) - edges;
            int vertical = at.Y > 0 ? Top : Bottom, horizontal = at.X > 0 ? Right : Left;
            over[vertical] = MathF.Max(over[vertical], past.Y);
            over[horizontal] = MathF.Max(over[horizontal], past.X);
        }
        return Border2Offset(over);
    }

    static Vector2 Border2Offset(Vector4 border)
    {
        return new(Offset(border[Left], border[Right]), Offset(border[Bottom], border[Top]));

        static float Offset(float low, float high)
        {
            low = float.IsInfinity(low) ? 0 : low;
            high = float.IsInfinity(high) ? 0 : high;
            // A view that is wider than the rectangle stays in its middle.
            return (low > 0 && high > 0) || (MathF.Min(low, high) < 0 && low + high > 0) ? (low - high) / 2
                : MathF.Max(low, 0) - MathF.Max(high, 0);
        }
    }
}
