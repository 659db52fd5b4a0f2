namespace Vantor.SDK;

/// <summary>
/// A component that adapts itself to its owner's footprint. Hit shapes and obstacles do not need to implement it: code that
/// changes a footprint applies it to all of them through this interface.
/// </summary>
public interface IEditableBounds
{
    const float LeastObstacleHeight = 0.1f;

    void SetSize(SizeInfo _info);

    static void ApplySize(IEditableBounds _editable, SizeInfo _info) => _editable.SetSize(_info);

    /// <summary>Fits a box, a capsule or a sphere around the footprint.</summary>
    static void ApplySize(HitShape _collider, SizeInfo _info)
    {
        var size = _info.TurnedSize;
        var center = _info.Center + new Vector3(0, size.Y / 2, 0);
        if (_collider is HitBox box)
            (box.Size, box.Center) = (size, center);
        else if (_collider is HitCapsule capsule)
            (capsule.Height, capsule.Radius, capsule.Center) = (size.Y, size.xz().Length(), center);
        else if (_collider is HitSphere sphere)
            (sphere.Radius, sphere.Center) = (size.Length(), center);
    }

    static void ApplySize(Obstacle _obstacle, SizeInfo _info)
    {
        var size = _info.TurnedSize;
        size.Y = Math.Max(size.Y, LeastObstacleHeight);
        (_obstacle.Size, _obstacle.Center) = (size, _info.Center + new Vector3(0, size.Y / 2, 0));
    }

    /// <summary>Resizes everything below the root, except the caller.</summary>
    static void ApplyToChildren(SizeInfo _info, IEditableBounds _exclude) => ApplyToChildren(_info, one => ReferenceEquals(one, _exclude));

    static void ApplyToChildren(SizeInfo _info, Predicate<object> _isIgnored = null)
    {
        var root = _info.Root.SceneObject;
        foreach (var shape in root.GetAllBelow<HitShape>(true))
            if (_isIgnored == null || !_isIgnored(shape))
                ApplySize(shape, _info);
        foreach (var obstacle in root.GetAllBelow<Obstacle>(true))
            if (_isIgnored == null || !_isIgnored(obstacle))
                ApplySize(obstacle, _info);
        foreach (var editable in root.GetAllBelow<IEditableBounds>(true))
            if (_isIgnored == null || !_isIgnored(editable))
                editable.SetSize(_info);
    }

    static bool GotChildren(Transform _root, IEditableBounds _exclude) => GotChildren(_root, one => ReferenceEquals(one, _exclude));

    /// <summary>Whether there is anything below a root to fit.</summary>
    static bool GotChildren(Transform _root, Predicate<object> _isIgnored = null)
    {
        return Any(_root.SceneObject.GetAllBelow<HitShape>()) || Any(_root.SceneObject.GetAllBelow<Obstacle>())
            || Any(_root.SceneObject.GetAllBelow<IEditableBounds>(true));

        bool Any<T>(List<T> found) => found.Exists(one => _isIgnored == null || !_isIgnored(one));
    }

    /// <summary>The size of the first thing below a root that has one.</summary>
    static bool TryGetSize(Transform _root, out Vector3 _size)
    {
        var shape = _root.SceneObject.GetBelow<HitShape>(true);
        var obstacle = _root.SceneObject.GetBelow<Obstacle>(true);
        _size = shape != null ? shape.Bounds.Size : obstacle != null ? obstacle.Size : default;
        return shape != null || obstacle != null;
    }

    /// <summary>A footprint, and how its owner mirrors itself.</summary>
    class SizeInfo
    {
        /// <summary>The centre of its bottom, in the space of the objects to fit.</summary>
        public Vector3 Center;

        public Vector3 Size;
        public bool IsFlipped;

        /// <summary>The root of the objects to fit.</summary>
        public Transform Root;

        public RootFlipMode RootFlip;

        /// <summary>The size with width and depth swapped, for an owner that mirrors itself by rotating.</summary>
        public Vector3 TurnedSize => Size.FlipXZ(RootFlip == RootFlipMode.Rotate && IsFlipped);
    }

    enum RootFlipMode
    {
        /// <summary>The owner does not mirror itself. Each part that can mirror itself does so.</summary>
        None,
        Scale,
        Rotate,
    }
}
