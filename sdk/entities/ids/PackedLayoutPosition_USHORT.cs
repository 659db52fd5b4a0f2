namespace Vantor.SDK;

/// <summary>One bit field of a 16-bit word.</summary>
public readonly struct PackedLayoutPosition_USHORT
{
    public readonly int maxValue;
    public readonly byte bitOffset;
    public readonly ushort maskSelect;

    public PackedLayoutPosition_USHORT(byte _bitSize, byte _bitOffset)
    {
        bitOffset = _bitOffset;
        maxValue = (1 << _bitSize) - 1;
        maskSelect = (ushort)(maxValue << _bitOffset);
    }

    /// <summary>Returns the word with the field replaced. Throws when the value does not fit.</summary>
    public ushort Set(ushort _pack, ushort _value)
    {
        if (_value > maxValue)
            throw new ArgumentOutOfRangeException(nameof(_value), "Максимальное значение: " + maxValue);
        return (ushort)((_pack & ~maskSelect) | (_value << bitOffset));
    }

    public ushort Set(ushort _pack, bool _value) => Set(_pack, (ushort)(_value ? 1 : 0));

    public ushort Get(ushort _pack) => (ushort)((_pack & maskSelect) >> bitOffset);

    public bool Compare(ushort _pack1, ushort _pack2) => (_pack1 & maskSelect) == (_pack2 & maskSelect);
}
