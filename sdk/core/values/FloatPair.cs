namespace Vantor.SDK;

/// <summary>A range that includes both ends.</summary>
public class FloatPair : _Pair
{
    [Description("the lower end, included")] public float Left;
    [Description("the upper end, included")] public float Right;

    public FloatPair() { }

    public FloatPair(float _left, float _right) => (Left, Right) = (_left, _right);

    public float GetRandom() => Dice.Range(Left, Right);

    public bool InRange(float _value) => Left <= _value && _value <= Right;
}
