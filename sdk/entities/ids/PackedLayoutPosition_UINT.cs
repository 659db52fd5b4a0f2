namespace Vantor.SDK;

/// <summary>One bit field of a 32-bit word.</summary>
public readonly struct PackedLayoutPosition_UINT
{
    public readonly int maxValue;
    public readonly byte bitOffset;
    public readonly uint maskSelect;

    public PackedLayoutPosition_UINT(byte _bitSize, byte _bitOffset)
    {
        bitOffset = _bitOffset;
        maxValue = (int)((1L << _bitSize) - 1);
        maskSelect = (uint)maxValue << _bitOffset;
    }

    /// <summary>Returns the word with the field replaced. Throws when the value does not fit.</summary>
    public uint Set(uint _pack, uint _value)
    {
        if (_value > (uint)maxValue)
            throw new ArgumentOutOfRangeException(nameof(_value), "Максимальное значение: " + maxValue);
        return (_pack & ~maskSelect) | (_value << bitOffset);
    }

    public uint Set(uint _pack, bool _value) => Set(_pack, _value ? 1u : 0u);

    public uint Get(uint _pack) => (_pack & maskSelect) >> bitOffset;

    public bool Compare(uint _pack1, uint _pack2) => (_pack1 & maskSelect) == (_pack2 & maskSelect);
}
