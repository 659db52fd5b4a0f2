namespace Vantor.Engine;

/// <summary>The white texture of the <see cref="GlyphAtlas"/>. It stores only the alpha of its pixels, and sends only what has changed to the device.</summary>
sealed class GlyphTexture(int width, int height) : Texture(width, height)
{
    const int PixelsAtOnce = 65536;

    static readonly byte[] s_part = new byte[PixelsAtOnce];

    byte[] _alphas = new byte[width * height];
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

    internal override void TearDown()
    {
        base.TearDown();
        // A hidden text still holds the texture in which it was last drawn.
        _alphas = [];
    }

    private protected override int Create(IDrawDevice device)
    {
        _unsent.Clear();
        _unsent.Add(new RectInt(0, 0, Width, _usedRows));
        return device.CreateAlphaTexture(Width, Height);
    }

    void Send(int number, RectInt area)
    {
        for (int row = 0; row < area.Height; row++)
            _alphas.AsSpan((area.Y + row) * Width + area.X, area.Width).CopyTo(s_part.AsSpan(row * area.Width));
        Drawing.Device!.UpdateAlpha(number, area, s_part.AsSpan(0, area.Width * area.Height));
    }
}
