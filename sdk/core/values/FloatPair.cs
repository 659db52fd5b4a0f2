namespace Vantor.SDK;

/// <summary>A range that includes both ends.</summary>
public class FloatPair : _Pair
{
    public float Left;
    public float Right;

    public FloatPair() { }

    public FloatPair(float _left, float _right) => (Left, Right) = (_left, _right);

    public float GetRandom() => Dice.Range(Left, Right);

    public bool InRange(float _value) => Left <= _value && _value <= Right;
}
