namespace Vantor.SDK;

public static class ExBounds
{
    /// <summary>A random point inside, by default at half its height.</summary>
    public static Vector3 GetRandomPoint(this Bounds _box, bool _yAsZero = true) =>
        _box.Center + (_yAsZero ? _box.Size.RandomXZ(-0.5f, 0.5f) : _box.Size.RandomXYZ(-0.5f, 0.5f));
}
