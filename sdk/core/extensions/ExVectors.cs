namespace Vantor.SDK;

/// <summary>Rounding, grid snapping, changes of single components, random points and the saved form of vectors.</summary>
public static class ExVectors
{
    /// <summary>Rounds to four decimals and clamps to 0..1.</summary>
    public static Vector2 RoundClamp(this Vector2 pos) =>
        Vector2.Clamp(new(Maths.Round(pos.X * 10000) / 10000, Maths.Round(pos.Y * 10000) / 10000), Vector2.Zero, Vector2.One);

    /// <summary>Puts the centre of a footprint on the grid: odd sizes into the middle of a cell, even ones onto a line.</summary>
    public static Vector3 Snap(this Vector3 _position, Vector3 _size, bool _x = true, bool _y = true, bool _z = true)
    {
        return new(_x ? SnapAxis(_position.X, _size.X) : _position.X, _y ? SnapAxis(_position.Y, _size.Y) : _position.Y,
            _z ? SnapAxis(_position.Z, _size.Z) : _position.Z);

        static float SnapAxis(float at, float size) =>
            (int)MathF.Ceiling(size) % 2 != 0 ? MathF.Floor(at) + 0.5f : Maths.Round(at);
    }

    public static Vector2 xz(this Vector3 _vec) => new(_vec.X, _vec.Z);

    /// <summary>Rounds halves to even.</summary>
    public static Vector3 Round(this Vector3 _vec) => new(Maths.Round(_vec.X), Maths.Round(_vec.Y), Maths.Round(_vec.Z));
    public static Int3 RoundToInt(this Vector3 _vec) => ToInt(Round(_vec));
    public static Vector3 Floor(this Vector3 _vec) => new(MathF.Floor(_vec.X), MathF.Floor(_vec.Y), MathF.Floor(_vec.Z));
    public static Int3 FloorToInt(this Vector3 _vec) => ToInt(Floor(_vec));
    public static Vector3 Ceil(this Vector3 _vec) => new(MathF.Ceiling(_vec.X), MathF.Ceiling(_vec.Y), MathF.Ceiling(_vec.Z));
    public static Int3 CeilToInt(this Vector3 _vec) => ToInt(Ceil(_vec));
    public static Vector3 CeilXZ(this Vector3 _vec) => new(MathF.Ceiling(_vec.X), _vec.Y, MathF.Ceiling(_vec.Z));

    public static Vector3 SetX(this Vector3 _vec, float _value) => _vec with { X = _value };
    public static Vector3 SetY(this Vector3 _vec, float _value) => _vec with { Y = _value };
    public static Vector3 SetZ(this Vector3 _vec, float _value) => _vec with { Z = _value };

    /// <summary>Returns 1 for each component that is 0 or more, and -1 for negative ones.</summary>
    public static Vector3 Sign(this Vector3 _vec) => new(_vec.X >= 0 ? 1 : -1, _vec.Y >= 0 ? 1 : -1, _vec.Z >= 0 ? 1 : -1);
    public static Vector3 Abs(this Vector3 _vec) => Vector3.Abs(_vec);

    /// <summary>Returns the point at 0 to 1 along a polyline, with an equal share for each segment. The list must not be empty.</summary>
    public static Vector3 Lerp(this IList<Vector3> _list, float _position)
    {
        var along = Math.Clamp(_position, 0, 1) * (_list.Count - 1);
        var from = (int)along;
        return Vector3.Lerp(_list[from], _list[Math.Min(from + 1, _list.Count - 1)], along - from);
    }

    public static Vector3 FlipXZ(this Vector3 _vec) => new(_vec.Z, _vec.Y, _vec.X);
    public static Vector3 FlipXZ(this Vector3 _vec, bool _doFlip) => _doFlip ? FlipXZ(_vec) : _vec;

    /// <summary>Returns a random vector, each component between its own value multiplied by the two factors.</summary>
    public static Vector2 RandomXY(this Vector2 _vec, float _leftMult = 0, float _rightMult = 1) =>
        new(Between(_vec.X, _leftMult, _rightMult), Between(_vec.Y, _leftMult, _rightMult));

    /// <summary>As <see cref="RandomXY"/>, on the ground.</summary>
    public static Vector3 RandomXZ(this Vector2 _vec, float _leftMult = 0, float _rightMult = 1) =>
        new(Between(_vec.X, _leftMult, _rightMult), 0, Between(_vec.Y, _leftMult, _rightMult));

    public static Vector3 RandomXZ(this Vector3 _vec, float _leftMult = 0, float _rightMult = 1) =>
        new(Between(_vec.X, _leftMult, _rightMult), 0, Between(_vec.Z, _leftMult, _rightMult));

    public static Vector3 RandomXYZ(this Vector3 _vec, float _leftMult = 0, float _rightMult = 1) =>
        new(Between(_vec.X, _leftMult, _rightMult), Between(_vec.Y, _leftMult, _rightMult), Between(_vec.Z, _leftMult, _rightMult));

    public static JsonObject Serialize(this Vector3 _vector) => new() { ["x"] = _vector.X, ["y"] = _vector.Y, ["z"] = _vector.Z };

    /// <summary>Saves only x and z. The position is read back with y = 0.</summary>
    public static JsonObject SerializeXZ(this Vector3 _vector) => new() { ["x"] = _vector.X, ["z"] = _vector.Z };

    public static Vector3 DeserializeAsVector3(this JsonObject _data) =>
        new(_data.Get<float>("x"), _data.Get<float>("y"), _data.Get<float>("z"));

    static Int3 ToInt(Vector3 whole) => new((int)whole.X, (int)whole.Y, (int)whole.Z);

    static float Between(float value, float left, float right) => Dice.Range(value * left, value * right);
}
