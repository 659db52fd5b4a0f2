using Raylib_cs;
using Color = Vantor.Engine.Color;
using TextureFilter = Vantor.Engine.TextureFilter;
using TextureWrap = Vantor.Engine.TextureWrap;

namespace Cloverfold;

/// <summary>Draws with the graphics card. Needs an open window.</summary>
sealed unsafe class GpuDevice : IDrawDevice
{
    const uint texture2D = 0x0DE1, rgba = 0x1908, red = 0x1903, red8 = 0x8229, unsignedByte = 0x1401, unpackAlignment = 0x0CF5, firstSwizzle = 0x8E42, maxLevel = 0x813D, maxTextureSize = 0x0D33, framebuffer = 0x8D40, renderbuffer = 0x8D41,
        color0 = 0x8CE0, rgba8 = 0x8058, readFramebuffer = 0x8CA8, drawFramebuffer = 0x8CA9, colorBuffer = 0x4000;
    const int wrapS = 0x2802, wrapT = 0x2803, magFilter = 0x2800, minFilter = 0x2801, repeat = 0x2901, clamp = 0x812F,
        nearest = 0x2600, linear = 0x2601, linearNearestLevel = 0x2701, linearBetweenLevels = 0x2703, one = 1, oneMinusAlpha = 0x0303, add = 0x8006;

    /// <summary>
    /// A software driver draws so many batches at once, and the game waits for that, which takes no longer. Otherwise the driver collects several
    /// pictures, each of which keeps textures that were freed since, up to 30 MB. After some 220 batches its memory is full, and the frame takes five
    /// times as long.
    /// </summary>
    const int BatchesAtOnce = 200;

    readonly GlFunctions gl = new();
    readonly int smallerFilter;
    readonly bool isSoftware;
    readonly Dictionary<int, GpuTarget> targets = [];
    readonly Dictionary<string, LookProgram> programs = [];
    readonly GpuList[] lists = new GpuList[8];
    GpuTarget target;
    int targetWidth, targetHeight;
    long draws;
    int batchCount;

    /// <param name="isSoftware">Whether the processor draws, for want of a graphics card. It needs 50% longer to mix two mipmaps.</param>
    public GpuDevice(bool isSoftware = false)
    {
        this.isSoftware = isSoftware;
        smallerFilter = isSoftware ? linearNearestLevel : linearBetweenLevels;
        int size = 2048;
        if (gl.GetInteger != null)
            gl.GetInteger(maxTextureSize, &size);
        MaxTextureSize = size;
        if (gl.PixelStore != null)
            gl.PixelStore(unpackAlignment, 1);
        for (int i = 0; i < lists.Length; i++)
            lists[i] = new GpuList();
        // Mirrored pictures are seen from their back face.
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(one, oneMinusAlpha, add);
        Rlgl.SetBlendMode(BlendMode.Custom);
    }

    public int MaxTextureSize { get; }

    // A desktop's driver keeps all textures until the program ends.
    public int Generation => 1;

    public int CreateTexture(int width, int height, int levels, TextureWrap wrap, TextureFilter filter, ReadOnlySpan<byte> pixels)
    {
        uint texture = 0;
        if (gl.TextureStorage != null)
        {
            // Given all levels at once, the driver allocates memory once instead of for each level.
            texture = MakeStorage(width, height, levels, rgba8);
            if (pixels.Length > 0)
                UpdateTexture((int)texture, new RectInt(0, 0, width, height), levels, pixels);
        }
        else
            fixed (byte* data = pixels)
                texture = Rlgl.LoadTexture(data, width, height, PixelFormat.UncompressedR8G8B8A8, levels);
        if (texture == 0)
        {
            EngineLog.Error($"The graphics card has no room for a texture of {width} × {height} pixels.");
            return 0;
        }
        int edge = wrap == TextureWrap.Repeat ? repeat : clamp, smooth = filter == TextureFilter.Point ? nearest : linear;
        bool hasLevels = levels > 1 && filter == TextureFilter.Smooth && gl.TextureParameter != null;
        SetSampling(texture, edge, smooth, hasLevels ? smallerFilter : smooth);
        if (hasLevels)
        {
            Rlgl.EnableTexture(texture);
            gl.TextureParameter(texture2D, maxLevel, levels - 1);
        }
        return (int)texture;
    }

    public void UpdateTexture(int texture, RectInt area, int levels, ReadOnlySpan<byte> pixels)
    {
        Rlgl.EnableTexture((uint)texture);
        fixed (byte* data = pixels)
            for (int level = 0, at = 0; level < levels; level++)
            {
                int width = area.Width >> level, height = area.Height >> level;
                gl.TextureSubImage(texture2D, level, area.X >> level, area.Y >> level, width, height, rgba, unsignedByte, data + at);
                at += width * height * 4;
            }
    }

    public int CreateAlphaTexture(int width, int height)
    {
        uint texture = gl.TextureStorage != null ? MakeStorage(width, height, 1, red8) : Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedGrayscale, 1);
        if (texture == 0)
        {
            EngineLog.Error($"The graphics card has no room for a texture of {width} × {height} pixels.");
            return 0;
        }
        Rlgl.EnableTexture(texture);
        // The only channel counts as all four, because colours are premultiplied.
        for (uint channel = 0; channel < 4; channel++)
            gl.TextureParameter(texture2D, firstSwizzle + channel, (int)red);
        SetSampling(texture, clamp, linear, linear);
        return (int)texture;
    }

    public void UpdateAlpha(int texture, RectInt area, ReadOnlySpan<byte> alphas)
    {
        Rlgl.EnableTexture((uint)texture);
        fixed (byte* data = alphas)
            gl.TextureSubImage(texture2D, 0, area.X, area.Y, area.Width, area.Height, red, unsignedByte, data);
    }

    uint MakeStorage(int width, int height, int levels, uint format)
    {
        uint texture = 0;
        gl.GenTextures(1, &texture);
        Rlgl.EnableTexture(texture);
        gl.TextureStorage(texture2D, levels, format, width, height);
        return texture;
    }

    static void SetSampling(uint texture, int edge, int larger, int smaller)
    {
        Rlgl.TextureParameters(texture, wrapS, edge);
        Rlgl.TextureParameters(texture, wrapT, edge);
        Rlgl.TextureParameters(texture, magFilter, larger);
        Rlgl.TextureParameters(texture, minFilter, smaller);
    }

    public int CreateTarget(int width, int height, int samples) => CreateTarget(width, height, samples, TextureWrap.Clamp, TextureFilter.Smooth);

    public int CreateTarget(int width, int height, int samples, TextureWrap wrap, TextureFilter filter)
    {
        int texture = CreateTexture(width, height, 1, wrap, filter, []);
        if (texture == 0)
            return 0;
        uint frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, (uint)texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(frame))
        {
            EngineLog.Error($"The graphics card cannot draw into a texture of {width} × {height} pixels.");
            Rlgl.UnloadFramebuffer(frame);
            Rlgl.UnloadTexture((uint)texture);
            return 0;
        }
        Rlgl.EnableFramebuffer(frame);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        uint sampledFrame = 0, buffer = 0;
        if (samples > 1 && gl.CanSample)
        {
            sampledFrame = Rlgl.LoadFramebuffer();
            gl.GenRenderbuffers(1, &buffer);
            gl.BindRenderbuffer(renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(renderbuffer, samples, rgba8, width, height);
            Rlgl.EnableFramebuffer(sampledFrame);
            gl.FramebufferRenderbuffer(framebuffer, color0, renderbuffer, buffer);
        }
        targets[texture] = new GpuTarget(frame, sampledFrame, buffer, width, height);
        BindTarget();
        return texture;
    }

    public void Free(int texture)
    {
        if (targets.Remove(texture, out var old))
        {
            if (ReferenceEquals(old, target))
                SetTarget(0, targetWidth, targetHeight, null);
            if (old.SampledFrame != 0)
            {
                uint buffer = old.SampledBuffer;
                gl.DeleteRenderbuffers(1, &buffer);
                Rlgl.UnloadFramebuffer(old.SampledFrame);
            }
            Rlgl.UnloadFramebuffer(old.Frame);
        }
        Rlgl.UnloadTexture((uint)texture);
    }

    public void SetTarget(int texture, int width, int height, Color? clear)
    {
        Resolve();
        target = targets.GetValueOrDefault(texture);
        (targetWidth, targetHeight) = (width, height);
        BindTarget();
        Rlgl.Viewport(0, 0, width, height);
        if (clear is { } color)
            Clear(color, null);
    }

    /// <summary>Places the picture elsewhere in the target, until the next call of <see cref="SetTarget"/>.</summary>
    public static void MoveViewport(RectInt place) => Rlgl.Viewport(place.X, place.Y, place.Width, place.Height);

    /// <summary>While this is set, flowing water makes holes in the target: it darkens that by its alpha, and sets its own alpha to 0.</summary>
    public bool FlowErases { private get; set; }

    /// <summary>Fills an area of the target, or all of it.</summary>
    public void Clear(Color color, RectInt? area)
    {
        Color32 filled = new Color(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        Rlgl.ClearColor(filled.R, filled.G, filled.B, filled.A);
        Clip(area);
        gl.Clear(colorBuffer);
        Clip(null);
    }

    /// <summary>Lets a software driver's threads begin with what was drawn so far.</summary>
    public void Flush() => gl.Flush();

    /// <summary>Waits until a software driver has drawn everything.</summary>
    public void Finish()
    {
        batchCount = 0;
        gl.Finish();
    }

    public void Draw(DrawList list, in Matrix4x4 toClip) => Draw(list, toClip, list.Batches, list.Indices);

    /// <summary>Draws the vertices of a list with other batches and indices than its own, of which there must not be more.</summary>
    public void Draw(DrawList list, in Matrix4x4 toClip, ReadOnlySpan<DrawBatch> batches, ReadOnlySpan<ushort> indices)
    {
        if (indices.Length == 0)
            return;
        var held = HeldBy(list);
        held.Use(list, indices, ++draws);
        LookProgram program = null;
        int image = 0, second = 0;
        RectInt? clip = null;
        foreach (ref readonly var batch in batches)
        {
            if (batch.IndexCount == 0)
                continue;
            var wanted = ProgramOf(batch.Look);
            if (!ReferenceEquals(wanted, program))
                (program = wanted).Use(toClip);
            program.Set(list.Values[batch.FirstValue..]);
            if (batch.SecondTexture != second && batch.SecondTexture != 0)
                Bind(1, second = batch.SecondTexture);
            if (batch.Texture != image)
                Bind(0, image = batch.Texture);
            if (batch.Clip != clip)
                Clip(clip = batch.Clip);
            if (batch.Look.IsOpaque)
                Rlgl.DisableColorBlend();
            bool erases = FlowErases && batch.Look.HasSteadyAlpha;
            if (erases)
                gl.BlendFactors(0, oneMinusAlpha, 0, 0);
            held.Draw(batch);
            if (isSoftware && ++batchCount == BatchesAtOnce)
                Finish();
            if (erases)
                gl.BlendFactors(one, oneMinusAlpha, one, oneMinusAlpha);
            if (batch.Look.IsOpaque)
                Rlgl.EnableColorBlend();
        }
        if (clip != null)
            Clip(null);
        Rlgl.DisableVertexArray();
    }

    public void Read(int texture, int width, int height, Span<byte> pixels)
    {
        if (texture == 0)
            throw new ArgumentException("The window's own picture is read from the window.");
        Resolve();
        byte* data = (byte*)Rlgl.ReadTexturePixels((uint)texture, width, height, PixelFormat.UncompressedR8G8B8A8);
        if (data == null)
            return;
        new Span<byte>(data, pixels.Length).CopyTo(pixels);
        Raylib.MemFree(data);
    }

    static void Bind(int slot, int texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture((uint)texture);
    }

    static void Clip(RectInt? clip)
    {
        if (clip is { } rect)
        {
            Rlgl.EnableScissorTest();
            Rlgl.Scissor(rect.X, rect.Y, Math.Max(0, rect.Width), Math.Max(0, rect.Height));
        }
        else
            Rlgl.DisableScissorTest();
    }

    GpuList HeldBy(DrawList list)
    {
        var oldest = lists[0];
        foreach (var held in lists)
        {
            if (held.Holds(list))
                return held;
            if (held.LastUse < oldest.LastUse)
                oldest = held;
        }
        return oldest;
    }

    LookProgram ProgramOf(Look look)
    {
        if (programs.TryGetValue(look.Body, out var program))
            return program;
        program = LookProgram.Compile(look);
        if (program == null)
        {
            EngineLog.Error($"The look {look.ObjectName} is no valid GLSL; pictures that use it are shown as they are.");
            program = ProgramOf(Look.Sprite);
        }
        return programs[look.Body] = program;
    }

    void BindTarget()
    {
        if (target == null)
            Rlgl.DisableFramebuffer();
        else
            Rlgl.EnableFramebuffer(target.SampledFrame != 0 ? target.SampledFrame : target.Frame);
    }

    /// <summary>Averages the samples of a multisampled target into its texture.</summary>
    void Resolve()
    {
        if (target == null || target.SampledFrame == 0)
            return;
        Rlgl.BindFramebuffer(readFramebuffer, target.SampledFrame);
        Rlgl.BindFramebuffer(drawFramebuffer, target.Frame);
        gl.BlitFramebuffer(0, 0, target.Width, target.Height, 0, 0, target.Width, target.Height, colorBuffer, nearest);
        BindTarget();
    }
}
