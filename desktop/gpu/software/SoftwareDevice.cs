using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Cloverfold;

/// <summary>
/// Saves work where the processor draws in place of a graphics card. It collects the lists of a frame. The first one shows the world, and its ground is
/// kept. While a window lies over the world, all of that is kept, and frames in which the interface stands still too are left out.
/// </summary>
sealed partial class SoftwareDevice : IDrawDevice
{
    // Options of the allocator.
    const int TrimThreshold = -1, MapThreshold = -3;

    readonly GpuDevice driver;
    readonly KeptGround ground;
    readonly BatchMerger merger;
    readonly List<(DrawList List, Matrix4x4 ToClip)> lists = [];
    Int2 screen;
    Color background;
    Matrix4x4 view;
    bool drawsToWindow;
    // A checksum of the interface that lies over the standing world, or 0.
    int shownInterface;

    public SoftwareDevice(GpuDevice driver)
    {
        (this.driver, merger) = (driver, new(driver));
        ground = new(driver, merger);
        // Textures lie in the program's own memory. By default the allocator keeps what they leave, which becomes 500 MB within an hour.
        SetAllocator(MapThreshold, 1 << 20);
        // The driver allocates and frees up to 10 MB in every frame. That much shall stay.
        SetAllocator(TrimThreshold, 32 << 20);
    }

    /// <summary>Whether the camera has moved or zoomed in the last frame.</summary>
    public bool ViewMoved { get; private set; }

    public int MaxTextureSize => driver.MaxTextureSize;
    public int Generation => driver.Generation;

    // The driver takes only the nearest mipmap.
    public float MipmapsSufficeFrom => MathF.Sqrt(2);

    public int CreateTexture(int width, int height, int levels, TextureWrap wrap, TextureFilter filter, ReadOnlySpan<byte> pixels) =>
        driver.CreateTexture(width, height, levels, wrap, filter, pixels);

    public int CreateTarget(int width, int height, int samples) => driver.CreateTarget(width, height, samples);
    public int CreateAlphaTexture(int width, int height) => driver.CreateAlphaTexture(width, height);
    public void Finish() => driver.Finish();
    public void Read(int target, int width, int height, Span<byte> pixels) => driver.Read(target, width, height, pixels);

    public void UpdateTexture(int texture, RectInt area, int levels, ReadOnlySpan<byte> pixels)
    {
        shownInterface = 0;
        // Pages of sprites have several levels. A new sprite gets an empty part of its page, but a page that is used again is filled from its corner.
        if (levels == 1 || area is { X: 0, Y: 0 })
            ground.Forget(texture);
        driver.UpdateTexture(texture, area, levels, pixels);
    }

    public void UpdateAlpha(int texture, RectInt area, ReadOnlySpan<byte> alphas)
    {
        shownInterface = 0;
        driver.UpdateAlpha(texture, area, alphas);
    }

    public void Free(int texture)
    {
        // The next texture may get its number.
        shownInterface = 0;
        ground.Forget(texture);
        driver.Free(texture);
    }

    public void SetTarget(int target, int width, int height, Color? clear)
    {
        drawsToWindow = target == 0;
        if (!drawsToWindow)
            driver.SetTarget(target, width, height, clear);
        else if (clear is { } color)
        {
            (screen, background) = (new(width, height), color);
            lists.Clear();
        }
    }

    public void Draw(DrawList list, in Matrix4x4 toClip)
    {
        if (drawsToWindow)
            lists.Add((list, toClip));
        else
            driver.Draw(list, toClip);
    }

    public void EndFrame()
    {
        var former = view;
        var world = lists.Count > 0 ? lists[0].List : null;
        view = world != null ? lists[0].ToClip : default;
        ViewMoved = view != former;
        bool hasGround = world is { GroundIndexCount: > 0 } && !HasPerspective(view) && view with { Translation = default } == former with { Translation = default };
        // At another zoom, the same triangles show other parts of themselves on a tile.
        if (!hasGround)
            ground.Forget();
        bool standsStill = hasGround && world.MayStandStill && !ViewMoved;
        int sum = standsStill ? SumOfInterface() : 0;
        if (standsStill && sum == shownInterface)
            return;
        shownInterface = sum;
        if (!hasGround)
            driver.SetTarget(0, screen.X, screen.Y, background);
        else if (standsStill)
            ground.DrawWholeView(world, view, screen, background);
        else
            ground.Draw(world, view, screen, background);
        for (int i = hasGround ? 1 : 0; i < lists.Count; i++)
            if (HasPerspective(lists[i].ToClip))
                driver.Draw(lists[i].List, lists[i].ToClip);
            else
                merger.Draw(lists[i].List, lists[i].ToClip, screen);
    }

    static bool HasPerspective(in Matrix4x4 toClip) => new Vector3(toClip.M14, toClip.M24, toClip.M34) != Vector3.Zero;

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetAllocator(int option, int value);

    int SumOfInterface()
    {
        var sum = new HashCode();
        foreach (var (list, toClip) in CollectionsMarshal.AsSpan(lists)[1..])
        {
            sum.Add(toClip);
            sum.AddBytes(MemoryMarshal.AsBytes(list.Vertices));
            sum.AddBytes(MemoryMarshal.AsBytes(list.Indices));
            sum.AddBytes(MemoryMarshal.AsBytes(list.Values));
            foreach (ref readonly var batch in list.Batches)
                sum.Add(HashCode.Combine(batch.Texture, batch.SecondTexture, RuntimeHelpers.GetHashCode(batch.Look.Body), batch.Clip, batch.FirstIndex));
        }
        return sum.ToHashCode();
    }
}
