namespace Cloverfold.Pictures;

/// <summary>A picture and the pixel of it that lies on the object's position, from the upper left.</summary>
sealed record Drawn(SKBitmap Picture, Int2 Pivot)
{
    /// <summary>Clears what is the same in another picture, and not near a change, so that the rest can be laid over that one.</summary>
    public Drawn OnlyChanges(Drawn before, int around = 0)
    {
        var (old, changed, width, height) = (before.Picture.Pixels, Picture.Pixels, Picture.Width, Picture.Height);
        var kept = new SKColor[old.Length];
        for (int i = 0; i < old.Length; i++)
        {
            if (Math.Abs(old[i].Red - changed[i].Red) + Math.Abs(old[i].Green - changed[i].Green) + Math.Abs(old[i].Blue - changed[i].Blue) < 6)
                continue;
            for (int y = Math.Max(0, i / width - around); y <= Math.Min(height - 1, i / width + around); y++)
                for (int x = Math.Max(0, i % width - around); x <= Math.Min(width - 1, i % width + around); x++)
                    kept[y * width + x] = changed[y * width + x];
        }
        Picture.Pixels = kept;
        return this;
    }
}
