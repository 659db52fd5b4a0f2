using SkiaSharp;

namespace Vantor.Engine;

/// <summary>
/// A picture that painters show. A texture created in code keeps its pixels and can be read and changed. A texture of the game's content exists only
/// on the device.
/// </summary>
[LoadedBy(typeof(TextureLoader), ".png", ".svg", ".webp", ".jpg")]
public class Texture : EngineObject
{
    const int MostDecodedPixels = 4096 * 4096;

    // Straight alpha, bottom row first, in the layout's order.
    byte[]? pixels;
    int number, generation;
    bool isStale = true, isRefused;
    RectInt changed;

    protected Texture(int width, int height) => (Width, Height) = (width, height);

    /// <summary>One white pixel, for what has a colour but no picture.</summary>
    public static Texture White { get; } = MakeWhite();

    public int Width { get; private protected set; }
    public int Height { get; private protected set; }
    public TextureLayout Layout { get; private set; } = TextureLayout.RGBA32;

    [field: Stored]
    public TextureWrap Wrap
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    [field: Stored]
    public TextureFilter Filter
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>Whether <see cref="GetPixels"/> works.</summary>
    public virtual bool IsReadable => pixels != null;

    int PixelSize => Layout == TextureLayout.RGB24 ? 3 : 4;

    /// <summary>Creates a readable texture that is transparent, or black if the layout has no alpha.</summary>
    public static Texture Create(int width, int height, TextureLayout layout = TextureLayout.RGBA32)
    {
        if (width < 1 || height < 1)
            throw new ArgumentException($"A texture needs at least one pixel, not {width} × {height}.");
        var texture = new Texture(width, height) { Layout = layout };
        texture.pixels = new byte[width * height * texture.PixelSize];
        return texture;
    }

    /// <summary>Loads the size and the pixels from the bytes of a PNG or JPEG file. Returns false and changes nothing if they cannot be decoded.</summary>
    public bool Decode(ReadOnlySpan<byte> file) => Take(DecodePixels(file));

    /// <summary>Does the same as <see cref="Decode"/> on another thread, because a large picture takes several frames.</summary>
    public async Task<bool> DecodeAsync(byte[] file) => Take(await Task.Run(() => DecodePixels(file)));

    bool Take((Int2 Size, byte[] Pixels)? decoded)
    {
        if (decoded is not { } picture)
            return false;
        (Width, Height, Layout, pixels) = (picture.Size.X, picture.Size.Y, TextureLayout.RGBA32, picture.Pixels);
        Refresh();
        return true;
    }

    static (Int2, byte[])? DecodePixels(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        // A downloaded file of some kilobytes can claim a size that would fill the memory.
        if (codec == null || (long)codec.Info.Width * codec.Info.Height > MostDecodedPixels)
            return null;
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var decoded = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* start = decoded)
                if (codec.GetPixels(info, (IntPtr)start) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                    return null;
        }
        PictureMath.FlipRows(decoded, info.RowBytes);
        return (new Int2(info.Width, info.Height), decoded);
    }

    /// <summary>The picture as the bytes of a PNG file.</summary>
    public byte[] EncodePng()
    {
        var colors = GetPixels();
        var bytes = new byte[colors.Length * 4];
        for (int i = 0; i < colors.Length; i++)
            (bytes[i * 4], bytes[i * 4 + 1], bytes[i * 4 + 2], bytes[i * 4 + 3]) = (colors[i].R, colors[i].G, colors[i].B, colors[i].A);
        PictureMath.FlipRows(bytes, Width * 4);
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, Layout == TextureLayout.RGB24 ? SKAlphaType.Opaque : SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(info, bytes);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>All pixels, row by row from the bottom.</summary>
    public virtual Color32[] GetPixels()
    {
        var bytes = pixels ?? throw Unreadable();
        int size = PixelSize;
        var colors = new Color32[Width * Height];
        for (int i = 0, at = 0; i < colors.Length; i++, at += size)
            colors[i] = new Color32(bytes[at], bytes[at + 1], bytes[at + 2], size == 4 ? bytes[at + 3] : (byte)255);
        return colors;
    }

    /// <summary>Replaces all pixels, given row by row from the bottom.</summary>
    public void SetPixels(ReadOnlySpan<Color32> colors) => SetPixels(new RectInt(0, 0, Width, Height), colors);

    /// <summary>Replaces the pixels of a part, given row by row from the bottom. Only that part goes to the device again.</summary>
    public void SetPixels(RectInt area, ReadOnlySpan<Color32> colors)
    {
        var bytes = pixels ?? throw Unreadable();
        if (area.X < 0 || area.Y < 0 || area.XMax > Width || area.YMax > Height || colors.Length != area.Width * area.Height)
            throw new ArgumentException($"{colors.Length} pixels do not fill {area} of a texture of {Width} × {Height}.");
        int size = PixelSize;
        for (int y = 0, i = 0; y < area.Height; y++)
            for (int x = 0, at = ((area.Y + y) * Width + area.X) * size; x < area.Width; x++, i++, at += size)
            {
                (bytes[at], bytes[at + 1], bytes[at + 2]) = (colors[i].R, colors[i].G, colors[i].B);
                if (size == 4)
                    bytes[at + 3] = colors[i].A;
            }
        changed = changed.Width == 0 ? area : Around(changed, area);
        Drawing.Touch();
    }

    /// <summary>Takes the pixels as the texture holds them: 3 or 4 bytes each, row by row from the bottom.</summary>
    public void LoadRaw(ReadOnlySpan<byte> raw)
    {
        CopyRaw(raw);
        Refresh();
    }

    /// <summary>Does the same as <see cref="LoadRaw"/> on another thread, because the fresh memory of a large picture takes a frame.</summary>
    public async Task LoadRawAsync(ReadOnlyMemory<byte> raw)
    {
        await Task.Run(() => CopyRaw(raw.Span));
        Refresh();
    }

    void CopyRaw(ReadOnlySpan<byte> raw)
    {
        var bytes = pixels ?? throw Unreadable();
        if (raw.Length != bytes.Length)
            throw new ArgumentException($"{Width} × {Height} pixels in {Layout} have {bytes.Length} bytes, not {raw.Length}.");
        raw.CopyTo(bytes);
    }

    /// <summary>The device's id of this texture, or 0 if it is not loaded.</summary>
    internal int Number => number;

    /// <summary>Uploads pending changes and returns the device's id of this texture, or 0 if there is nothing to show.</summary>
    internal virtual int Prepare()
    {
        if (this == null || Drawing.Device is not { } device)
            return 0;
        if (generation != device.Generation)
            (number, generation, isStale, isRefused) = (0, device.Generation, true, false);
        if (!isStale && changed.Width > 0)
            Update(device);
        if (!isStale || isRefused)
            return number;
        if (SizeOnDevice is var size && (size.X > device.MaxTextureSize || size.Y > device.MaxTextureSize))
        {
            isRefused = true;
            EngineLog.Error($"The texture {ObjectName} has {Width} × {Height} pixels, but the graphics card takes {device.MaxTextureSize} at most: it is not shown.");
            return 0;
        }
        if (number != 0)
            device.Free(number);
        number = Create(device);
        (isStale, changed) = (false, default);
        return number;
    }

    private protected virtual Int2 SizeOnDevice => new(Width, Height);

    void Update(IDrawDevice device)
    {
        int size = PixelSize, row = changed.Width * 4;
        var part = PixelBuffer.Take(changed.Height * row);
        for (int y = 0; y < changed.Height; y++)
        {
            var source = pixels.AsSpan(((changed.Y + y) * Width + changed.X) * size, changed.Width * size);
            PictureMath.Premultiply(source, size, part.Slice(y * row, row));
        }
        device.UpdateTexture(number, changed, 1, part);
        changed = default;
    }

    static RectInt Around(RectInt a, RectInt b)
    {
        int x = Math.Min(a.X, b.X), y = Math.Min(a.Y, b.Y);
        return new RectInt(x, y, Math.Max(a.XMax, b.XMax) - x, Math.Max(a.YMax, b.YMax) - y);
    }

    /// <summary>Uploads the pixels to the device.</summary>
    private protected virtual int Create(IDrawDevice device)
    {
        if (pixels == null)
            return 0;
        var premultiplied = PixelBuffer.Take(Width * Height * 4);
        PictureMath.Premultiply(pixels, PixelSize, premultiplied);
        return device.CreateTexture(Width, Height, 1, Wrap, Filter, premultiplied);
    }

    private protected void Refresh()
    {
        isStale = true;
        isRefused = false;
        Drawing.Touch();
    }

    private protected virtual void Free()
    {
        if (number != 0 && Drawing.Device is { } device && device.Generation == generation)
            Release(device, number);
        (number, isStale) = (0, true);
        Drawing.Touch();
    }

    private protected virtual void Release(IDrawDevice device, int number) => device.Free(number);

    internal override void TearDown()
    {
        Free();
        pixels = null;
    }

    static Texture MakeWhite()
    {
        var white = Create(1, 1);
        white.ObjectName = "white";
        white.SetPixels([new Color32(255, 255, 255)]);
        return white;
    }

    InvalidOperationException Unreadable() =>
        new($"The pixels of {ObjectName} are on the graphics card only. Draw it into a RenderTarget and read that.");
}
