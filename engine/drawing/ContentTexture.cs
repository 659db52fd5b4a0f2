namespace Vantor.Engine;

/// <summary>
/// A texture of the game's content. Its pixels are loaded when it is drawn, and unloaded when memory is short and it has not been drawn for a long
/// time.
/// </summary>
class ContentTexture(int width, int height, int levels, Func<byte[]> read) : Texture(width, height)
{
    /// <summary>The <see cref="Drawing.Pass"/> in which it was last drawn.</summary>
    public int LastPass { get; private set; }

    /// <summary>The bytes that it takes while it is loaded.</summary>
    public long Size => SizeOnDevice.X * SizeOnDevice.Y * 4L * 4 / 3;

    public void Unload() => Free();

    internal override int Prepare()
    {
        LastPass = Drawing.Pass;
        return base.Prepare();
    }

    private protected override int Create(IDrawDevice device)
    {
        TextureMemory.Add(this);
        try
        {
            return Load(device);
        }
        catch (Exception e)
        {
            TextureMemory.Remove(this);
            EngineLog.Error($"The picture {ObjectName} cannot be read: {e.Message}");
            return 0;
        }
    }

    private protected virtual int Load(IDrawDevice device) => device.CreateTexture(SizeOnDevice.X, SizeOnDevice.Y, levels, Wrap, Filter, read());

    private protected override void Free()
    {
        TextureMemory.Remove(this);
        base.Free();
    }
}
