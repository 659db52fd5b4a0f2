namespace Vantor.SDK;

/// <summary>Converts positions between the map and the interface, and switches the sprite mode of pictures.</summary>
public partial class GUIManager
{
    public static CoordSpace GetSpace(SceneObject _obj) => GetSpace(_obj != null ? _obj.Transform : null);

    /// <summary>Null means the pointer, which is in screen space.</summary>
    public static CoordSpace GetSpace(Transform _obj) => _obj == null ? CoordSpace.ScreenSpace
        : _obj.SceneObject.Layer == UILayer || _obj is RectTransform ? CoordSpace.UISpace : CoordSpace.WorldSpace;

    public static Vector3 PositionConvert(Vector3 _position, CoordSpace _source, CoordSpace _target)
    {
        if (_source == _target)
            return _position;
        var screen = _source switch
        {
            CoordSpace.UISpaceLocal => ToScreen(RectTransform.ToWorld(_position)),
            CoordSpace.ScreenSpace => _position,
            CoordSpace.WorldSpace => GameCamera.Camera.WorldToScreen(_position),
            _ => ToScreen(_position),
        };
        var point = new Vector2(screen.X, screen.Y);
        return _target switch
        {
            CoordSpace.UISpace => Camera == null ? new(point, 0) : Camera.ScreenToWorld(new(point, Canvas.PlaneDistance)),
            CoordSpace.WorldSpace => GameCamera.PointRaycast(GameCamera.Camera.ScreenRay(point)),
            CoordSpace.UISpaceLocal => new(ToLocal(RectTransform, point), 0),
            _ => screen,
        };
    }

    /// <summary>Without an object, the pointer's position.</summary>
    public static Vector3 PositionConvert(Transform _trans, CoordSpace _targetSpace) =>
        PositionConvert(_trans == null ? new(Pointer.Position, 0) : _trans.Position, GetSpace(_trans), _targetSpace);

    /// <inheritdoc cref="PositionConvert(Transform, CoordSpace)"/>
    public static Vector3 PositionConvert(SceneObject _object, CoordSpace _targetSpace) =>
        PositionConvert(_object != null ? _object.Transform : null, _targetSpace);

    /// <summary>Returns the local position that puts an element over the given point.</summary>
    public static Vector2 PositionConvert(Vector3 _position, CoordSpace _source, RectTransform _target)
    {
        var screen = PositionConvert(_position, _source, CoordSpace.ScreenSpace);
        return ToLocal(_target.Parent is RectTransform parent ? parent : RectTransform, new(screen.X, screen.Y));
    }

    /// <summary>
    /// Gives pictures the normal, flashing or grey look. Pictures that are drawn after the others keep that order.
    /// </summary>
    public static void ToggleSpriteMode(Image[] sprites, SpriteMode spriteMode)
    {
        for (var i = (sprites?.Length ?? 0) - 1; i >= 0; i--)
        {
            var current = sprites[i].Material;
            var isPost = current != null && (current == Materials.Get(MaterialType.UIPostDraw)
                || current == Materials.Get(MaterialType.UIPostDrawAdditive) || current == Materials.Get(MaterialType.GrayscalePost));
            sprites[i].Material = Materials.Get(spriteMode switch
            {
                SpriteMode.Grayscale => isPost ? MaterialType.GrayscalePost : MaterialType.Grayscale,
                SpriteMode.Additive => isPost ? MaterialType.UIPostDrawAdditive : MaterialType.UIAdditive,
                _ => isPost ? MaterialType.UIPostDraw : MaterialType.UINormal,
            });
        }
    }

    // Without a camera the interface lies on the screen itself.
    static Vector3 ToScreen(Vector3 position) => Camera == null ? position : Camera.WorldToScreen(position);

    static Vector2 ToLocal(RectTransform area, Vector2 screen)
    {
        RectTransform.ScreenToLocal(area, screen, Camera, out var local);
        return local;
    }

    /// <summary>A position that follows an object and keeps the object's last position when it is gone.</summary>
    public class MultispacePosition
    {
        readonly CoordSpace sourceSpace;
        readonly Transform target;
        Vector3 lastPosition;

        public MultispacePosition(Transform _target) : this(_target, _target is RectTransform ? CoordSpace.UISpace : CoordSpace.WorldSpace) { }

        public MultispacePosition(Transform _target, CoordSpace _sourceSpace)
        {
            if (_target != null)
                (target, sourceSpace, lastPosition) = (_target, _sourceSpace, _target.Position);
        }

        public MultispacePosition(Vector3 _fixedPosition, CoordSpace _sourceSpace) => (lastPosition, sourceSpace) = (_fixedPosition, _sourceSpace);

        public CoordSpace Space => sourceSpace;

        public Vector3 GetPosition(CoordSpace _targetSpace)
        {
            if (target != null)
                lastPosition = target.Position;
            return PositionConvert(lastPosition, sourceSpace, _targetSpace);
        }
    }
}
