namespace Vantor.SDK;

/// <summary>Either a T0 or a T1, such as a mode given by its number or its name.</summary>
public readonly struct Union<T0, T1> : IUnion
{
    Union(int _index, T0 _value0, T1 _value1)
    {
        Index = _index;
        Value0 = _value0;
        Value1 = _value1;
    }

    public int Index { get; }

    /// <summary>What it holds when <see cref="Index"/> is 0.</summary>
    public T0 Value0 { get; }

    /// <summary>What it holds when <see cref="Index"/> is 1.</summary>
    public T1 Value1 { get; }

    public object Value => Index == 0 ? Value0 : Value1;

    public static implicit operator Union<T0, T1>(T0 _value) => new(0, _value, default);

    public static implicit operator Union<T0, T1>(T1 _value) => new(1, default, _value);
}
