namespace Vantor.Engine;

/// <summary>The white texture of the <see cref="GlyphAtlas"/>. It stores only the alpha of its pixels, and sends only what has changed to the device.</summary>
sealed class GlyphTexture(int width, int height) : Texture(width, height)
{
    const int PixelsAtOnce = 65536;

    static readonly byte[] part = new byte[PixelsAtOnce];

    byte[] alphas = new byte[width * height];
    readonly List<RectInt> unsent = [];
    int usedRows;

    public override bool IsReadable => true;

    public override Color32[] GetPixels() => Array.ConvertAll(alphas, static alpha => new Color32(255, 255, 255, alpha));

    /// <summary>Writes a picture that is given from its top row down. The first row of the texture is the bottom one.</summary>
    public void Write(RectInt area, ReadOnlySpan<byte> added, int rowLength)
    {
        for (int row = 0; row < area.Height; row++)
            added.Slice((area.Height - 1 - row) * rowLength, area.Width).CopyTo(alphas.AsSpan((area.Y + row) * Width + area.X));
        usedRows = Math.Max(usedRows, area.YMax);
        // Neighbours in a row of glyphs are sent together.
        if (unsent is [.., var last] && last.Y == area.Y && last.XMax == area.X)
            unsent[^1] = new RectInt(last.X, last.Y, last.Width + area.Width, Math.Max(last.Height, area.Height));
        else
            unsent.Add(area);
        Drawing.Touch();
    }

    internal override int Prepare()
    {
        int number = base.Prepare();
        if (number == 0 || unsent.Count == 0)
            return number;
        foreach (RectInt area in unsent)
            for (int y = area.Y, rows = PixelsAtOnce / area.Width; y < area.YMax; y += rows)
                Send(number, new RectInt(area.X, y, area.Width, Math.Min(rows, area.YMax - y)));
        unsent.Clear();
        return number;
    }

    internal override void TearDown()
    {
        base.TearDown();
        // A hidden text still holds the texture in which it was last drawn.
        alphas = [];
    }

    private protected override int Create(IDrawDevice device)
    {
        unsent.Clear();
        unsent.Add(new RectInt(0, 0, Width, usedRows));
        return device.CreateAlphaTexture(Width, Height);
    }

    void Send(int number, RectInt area)
    {
        for (int row = 0; row < area.Height; row++)
            alphas.AsSpan((area.Y + row) * Width + area.X, area.Width).CopyTo(part.AsSpan(row * area.Width));
        Drawing.Device!.UpdateAlpha(number, area, part.AsSpan(0, area.Width * area.Height));
    }
}
