/*
 * Gives an object the rotation of a camera, instead of aiming it at the camera's position, and
 * then mirrors and scales it. While enabled, the component listens to a static camera event, and
 * it must unsubscribe when disabled or the event would keep calling it. Its own turns go through
 * Face, which takes the mirroring from GetFlipped, while the static overloads work on any
 * transform.
 */
namespace Vantor.SDK;

/// <summary>Turns a flat thing of the world towards the camera when it appears and whenever another camera takes over.</summary>
public class Billboard : SceneComponent, IEditableBounds, IWorldOnly
{
    [Description("whether it is mirrored follows from its place")]
    public bool FlipRandom;

    public bool Flip;

    [Description("mirrors by a negative scale, else by half a turn")]
    public bool FlipWithScale;

    public bool InvertRotation;

    [Description("keeps it upright and stretches it, so that it looks as tall as if it were tilted towards the camera")]
    public bool Vertical;

    [Description("it does not turn again when another camera takes over")] public bool DoNotUpdateOnChangedCameCamera;

    /// <summary>Turns an object towards a camera; without one, towards the game's.</summary>
    public static void ApplyBillboardRotation(Transform _objectTransform, Camera _camera, bool _flip, bool _flipWithScale, bool _nullifyZ,
        bool _invertRotation, bool _vertical)
    {
        // The given camera comes first, then the one that RequestCamera supplies, then
        // Camera.Main. With none of them the object stays as it is.
        if (_camera == null)
            _camera = ExCamera.RequestCamera?.Invoke();
        if (_camera == null)
            _camera = Camera.Main;
        if (_objectTransform == null || _camera == null)
            return;
        var rotation = _camera.Transform.Rotation;
        rotation = _invertRotation ? Quaternion.Inverse(rotation) : WithoutRoll(rotation);
        _objectTransform.Rotation = rotation;
        if (_nullifyZ && !_invertRotation)
            _objectTransform.LocalRotation = WithoutRoll(_objectTransform.LocalRotation);
        Mirror(_objectTransform, _flip, _flipWithScale, true);

        var scale = _objectTransform.LocalScale;
        // Height restarts from the width on each call, so the stretch below does not build up. The
        // object's own y scale is lost.
        scale.Y = Math.Abs(scale.X);
        if (_vertical)
        {
            var angles = Maths.ToEuler(rotation);
            _objectTransform.Rotation = Maths.FromEuler(new(0, angles.Y, 0));
            // An upright object looks shorter by the cosine of the camera's pitch: at 60 degrees
            // and a width of 1, y becomes 1 / 0.5 = 2.
            scale.Y /= MathF.Cos(angles.X * MathF.PI / 180);
        }
        _objectTransform.LocalScale = scale;
    }

    /// <summary>Gives an object the pitch and yaw of a rotation.</summary>
    public static void ApplyBillboardRotation(Transform _objectTransform, Quaternion _rotation, bool _flip, bool _flipWithScale)
    {
        if (_objectTransform == null)
            return;
        _objectTransform.Rotation = WithoutRoll(_rotation);
        // Mirroring comes after the assignment, which would wipe out a half turn. For the same
        // reason repeated calls do not add up their half turns.
        Mirror(_objectTransform, _flip, _flipWithScale, false);
    }

    public bool GetFlipped()
    {
        if (!FlipRandom)
            return Flip;
        var place = Transform.Position;
        // Only x and y enter the result, so turning again at the same place gives the same answer
        // without any stored state.
        return (MathF.Pow(place.X * 4172.452f, 1.8f) + MathF.Pow(place.Y * 2409.124f, 4.2f)) % 20 >= 10;
    }

    public void UpdateOrientation() => Face(null);

    /// <summary>Picks up the object's own mirroring.</summary>
    public void UpdateFlip()
    {
        // A positive scale leaves Flip alone, because mirroring by half a turn does not show in
        // the scale.
        if (Transform.LocalScale.X < 0)
            Flip = FlipWithScale = true;
    }

    public void RefreshFromCameraChange(Camera newCamera)
    {
        if (DoNotUpdateOnChangedCameCamera)
            return;
        // Read before Face, since Mirror makes a negative scale positive when the object does not
        // count as flipped.
        UpdateFlip();
        Face(newCamera);
    }

    public void UpdateOrientationOnChange() => UpdateOrientation();

    public virtual void SetSize(IEditableBounds.SizeInfo _info)
    {
        // An owner that mirrors itself by scale or rotation already carries this object along, so
        // mirroring here as well would be one time too many.
        Flip = _info.RootFlip == IEditableBounds.RootFlipMode.None && _info.IsFlipped;
        if (IsActiveAndEnabled)
            UpdateOrientationOnChange();
    }

    protected override void WhenEnabled()
    {
        ExCamera.OnUpdatedCamera += RefreshFromCameraChange;
        UpdateOrientation();
    }

    protected override void WhenDisabled()
    {
        ExCamera.OnUpdatedCamera -= RefreshFromCameraChange;
        UpdateFlip();
    }

    protected override void WhenParentChanged()
    {
        if (Enabled)
            UpdateOrientationOnChange();
    }

    void Face(Camera camera) =>
        ApplyBillboardRotation(Transform, camera, GetFlipped(), FlipWithScale, true, InvertRotation, Vertical);

    static void Mirror(Transform target, bool flip, bool withScale, bool alwaysPositive)
    {
        // Absolute values make the call repeatable: an x of -2 becomes 2 and then -2 again, where
        // negating the scale itself would toggle it.
        var scale = Vector3.Abs(target.LocalScale);
        if (flip && !withScale)
            target.Turn(new(0, 180, 0));
        if (flip && withScale)
            target.LocalScale = scale * new Vector3(-1, 1, 1);
        else if (flip ? alwaysPositive : target.LocalScale.X < 0)
            target.LocalScale = scale;
    }

    static Quaternion WithoutRoll(Quaternion rotation) => Maths.FromEuler(Maths.ToEuler(rotation) with { Z = 0 });
}
