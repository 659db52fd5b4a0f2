namespace Vantor.SDK;

/// <summary>A range that includes both ends.</summary>
public class IntPair : _Pair
{
    [Description("the lower end, included")] public int Left;
    [Description("the upper end, included")] public int Right;

    public IntPair() { }

    public IntPair(int _left, int _right) => (Left, Right) = (_left, _right);

    public int GetRandom() => Dice.Range(Left, Right + 1);

    public bool InRange(int _value) => Left <= _value && _value <= Right;
}
