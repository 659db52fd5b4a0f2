namespace Vantor.SDK;

/// <summary>Keeps an object on the screen when its parent leaves it: the object slides along the edge, and its pointer aims at the parent.</summary>
[UpdateOrder(GameCamera.ExecutionOrder + 1)]
public class ScreenBoundObject : SceneComponent
{
    const float ReferenceWidth = 1024, ReferenceHeight = 576, ReturnZoomOffset = 0.5f;

    [Stored, Description("where it wants to be, in its parent's space")]
    protected Vector3 _offset = new(0, 1, 0);

    [Stored, Description("margins at the left, top, right and bottom; they grow with the camera's size")]
    protected Vector4 _padding;

    [Stored, Description("the margins and the return distance shrink as the camera zooms out")]
    protected bool _changeWithZoom;

    [Stored, Description("the zoom from which the margins shrink")]
    protected float _zoomOffset;

    [Stored, Description("the pointer; its lower end turns towards the anchor")]
    protected Transform _rotationObject;

    [Stored, Description("the pointer snaps to the left or right, and turns smoothly")]
    protected bool _lockRotation;

    [Stored, Description("the squared distance from the middle of the view beyond which it returns to its anchor; 0 for never")]
    protected float _showBubbleDistance;

    [Stored] protected float _moveDuration;

    [Stored, Description("it slides along the ground instead of the camera's plane")]
    protected bool _objectInWorld;

    [Stored, Description("the pointer aims at the parent")]
    protected bool _parentRotation;

    [Stored, Description("the camera's index among all cameras")]
    protected int _cameraNumber;

    protected Vector4 _currentPadding;

    Camera _camera;
    Transform _trans, _parent, _rotationTarget;
    Vector3 _rotationTargetOffset, _originalPosition;
    bool _bounded;
    Action markBounded;

    public float CalculateZoomOffset(float offset) => Math.Min(offset - GameCamera.Instance.zoom + 1, 1);

    /// <summary>The point at which the camera's ray through a screen point meets a plane.</summary>
    public Vector3 CalculatePlanePosition(Vector3 screenPoint, Vector3 planeNormal, Vector3 planePoint)
    {
        var ray = _camera.ScreenRay(new(screenPoint.X, screenPoint.Y));
        var normal = Maths.Normalize(planeNormal);
        var slope = Vector3.Dot(ray.Direction, normal);
        return MathF.Abs(slope) < float.Epsilon * 8 ? ray.Origin : ray.At(Vector3.Dot(planePoint - ray.Origin, normal) / slope);
    }

    protected override void WhenEnabled()
    {
        (_currentPadding, _trans, _parent) = (_padding, Transform, Transform.Parent);
        // The order of the cameras changes when the world's camera is switched off and on.
        _camera = _cameraNumber == 0 && GameCamera.MainCamera != null ? GameCamera.MainCamera : Camera.All[_cameraNumber];
        if (_rotationObject != null)
        {
            _rotationTarget = _parentRotation ? _parent : _trans;
            if (SceneObject.GetAbove<ISizeDefine>() is SceneComponent owner and ISizeDefine sized)
            {
                _rotationTarget = owner.Transform;
                _rotationTargetOffset = _rotationTarget.DirectionToWorld(_rotationTarget.WorldScale * Vector3.UnitY * (sized.Size.Y / 2));
            }
        }
        if (_showBubbleDistance == 0)
            return;
        _trans.LocalPosition = Vector3.Zero;
        _originalPosition = GroundBehind(_trans.Position);
    }

    protected override void AfterFrame()
    {
        if (IsTooFar())
        {
            _bounded = false;
            if (_trans.LocalPosition != Vector3.Zero)
                Motion.LocalMove(_trans, Vector3.Zero, _moveDuration);
            return;
        }
        var target = _parent.ToWorld(_offset);
        var normal = _objectInWorld ? -Vector3.UnitY : _camera.Transform.Forward;
        var place = CalculatePlanePosition(ClampToMargins(_camera.WorldToScreen(target)), normal, target);
        if (_bounded)
            _trans.Position = place;
        else
            Motion.Move(_trans, place, _moveDuration).OnComplete(markBounded ??= () => _bounded = true);
        if (_rotationObject != null)
            TurnPointer();
    }

    protected override void WhenDisabled() => Motion.KillAll(Transform);

    Vector3 GroundBehind(Vector3 point) => CalculatePlanePosition(_camera.WorldToScreen(point), -Vector3.UnitY, Vector3.Zero);

    bool IsTooFar()
    {
        if (_showBubbleDistance == 0)
            return false;
        var distance = Vector3.DistanceSquared(_originalPosition, GroundBehind(_camera.Transform.Position));
        return distance * (_changeWithZoom ? CalculateZoomOffset(ReturnZoomOffset) : 1) > _showBubbleDistance;
    }

    Vector3 ClampToMargins(Vector3 point)
    {
        var padding = _currentPadding * (_changeWithZoom ? CalculateZoomOffset(_zoomOffset) : 1);
        Matrix4x4.Invert(_camera.Projection, out var unproject);
        var screen = new Vector3(_camera.PixelWidth, _camera.PixelHeight, 0);
        var scale = new Vector3(screen.X / ReferenceWidth, screen.Y / ReferenceHeight, 0);
        var lowest = Vector3.TransformNormal(new(padding.X, padding.W, 0), unproject) * scale;
        var highest = screen - Vector3.TransformNormal(new(padding.Z, padding.Y, 0), unproject) * scale;
        return Vector3.Max(Vector3.Min(point, highest), lowest) with { Z = point.Z };
    }

    void TurnPointer()
    {
        var look = Maths.LookRotation(-_camera.Transform.Forward, _trans.Position - _rotationTarget.Position - _rotationTargetOffset);
        if (!_lockRotation)
        {
            _rotationObject.Rotation = look;
            return;
        }
        var angles = Maths.ToEuler(look);
        angles.Z = angles.Z switch
        {
            > 10 and < 170 => 90,
            > 190 and < 350 => 270,
            _ => angles.Z,
        };
        Motion.Turn(_rotationObject, Maths.FromEuler(angles), _moveDuration);
    }
}
