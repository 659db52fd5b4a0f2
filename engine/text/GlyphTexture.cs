using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>The white texture of the <see cref="GlyphAtlas"/>. It keeps only the alpha of its pixels, and sends only what has changed to the device.</summary>
sealed class GlyphTexture(int side) : Texture(side, side)
{
    const int PixelsAtOnce = 16384;

    static readonly uint[] s_premultiplied = new uint[PixelsAtOnce];

    readonly byte[] _alphas = new byte[side * side];
    readonly List<RectInt> _unsent = [];
    int _usedRows;

    public override bool IsReadable => true;

    public override Color32[] GetPixels() => Array.ConvertAll(_alphas, static alpha => new Color32(255, 255, 255, alpha));

    /// <summary>Writes a picture that is given from its top row down. The first row of the texture is the bottom one.</summary>
    public void Write(RectInt area, ReadOnlySpan<byte> alphas, int rowLength)
    {
        for (int row = 0; row < area.Height; row++)
            alphas.Slice((area.Height - 1 - row) * rowLength, area.Width).CopyTo(_alphas.AsSpan((area.Y + row) * Width + area.X));
        _usedRows = Math.Max(_usedRows, area.YMax);
        // Neighbours in a row of glyphs are sent together.
        if (_unsent is [.., var last] && last.Y == area.Y && last.XMax == area.X)
            _unsent[^1] = new RectInt(last.X, last.Y, last.Width + area.Width, Math.Max(last.Height, area.Height));
        else _unsent.Add(area);
        Drawing.Touch();
    }

    internal override int Prepare()
    {
        int number = base.Prepare();
        if (number == 0 || _unsent.Count == 0) return number;
        foreach (RectInt area in _unsent)
            for (int y = area.Y, rows = PixelsAtOnce / area.Width; y < area.YMax; y += rows)
                Send(number, new RectInt(area.X, y, area.Width, Math.Min(rows, area.YMax - y)));
        _unsent.Clear();
        return number;
    }

    private protected override int Create(IDrawDevice device)
    {
        _unsent.Clear();
        _unsent.Add(new RectInt(0, 0, Width, _usedRows));
        return device.CreateTexture(Width, Height, 1, Wrap, Filter, []);
    }

    void Send(int number, RectInt area)
    {
        int count = 0;
        for (int y = area.Y; y < area.YMax; y++)
            foreach (byte alpha in _alphas.AsSpan(y * Width + area.X, area.Width))
                s_premultiplied[count++] = alpha * 0x01010101u;
        Drawing.Device!.UpdateTexture(number, area, 1, MemoryMarshal.AsBytes(s_premultiplied.AsSpan(0, count)));
    }
}
