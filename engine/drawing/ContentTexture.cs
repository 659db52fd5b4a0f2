namespace Vantor.Engine;

/// <summary>
/// A texture of the game's content. Its pixels are loaded when it is drawn, and unloaded when memory is short and it has not been drawn for a long
/// time.
/// </summary>
class ContentTexture(int width, int height, int levels, Func<byte[]> read) : Texture(width, height)
{
    // Software drawing keeps textures in the program's own memory.
    const long Room = 160L << 20;

    static readonly List<ContentTexture> held = [];
    static long used;

    int lastPass;

    long Size => Width * Height * 4L * 4 / 3;

    internal override int Prepare()
    {
        lastPass = Drawing.Pass;
        return base.Prepare();
    }

    private protected override int Create(IDrawDevice device)
    {
        if (held.Remove(this)) used -= Size;
        MakeRoom();
        try
        {
            int number = device.CreateTexture(Width, Height, levels, Wrap, Filter, read());
            held.Add(this);
            used += Size;
            return number;
        }
        catch (Exception e)
        {
            EngineLog.Error($"The picture {ObjectName} cannot be read: {e.Message}");
            return 0;
        }
    }

    private protected override void Free()
    {
        if (held.Remove(this)) used -= Size;
        base.Free();
    }

    void MakeRoom()
    {
        while (used + Size > Room)
        {
            ContentTexture? oldest = null;
            foreach (var texture in held)
                if (texture.lastPass < Drawing.Pass - 1 && (oldest == null || texture.lastPass < oldest.lastPass)) oldest = texture;
            if (oldest == null) return;
            oldest.Free();
        }
    }
}
