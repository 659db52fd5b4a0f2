namespace Cloverfold.Tests;

/// <summary>A device that records what would be drawn.</summary>
sealed class RecordingDevice : IDrawDevice
{
    readonly Dictionary<int, string> textures = [];
    int last;

    public int MaxTextureSize { get; set; } = 4096;
    public int Generation { get; set; } = 1;
    public float MipmapsSufficeFrom { get; set; } = float.PositiveInfinity;

    /// <summary>When it is false, the device refuses new textures.</summary>
    public bool HasRoom { get; set; } = true;

    /// <summary>The red channel of every quad since the last <see cref="Clear"/>, in drawing order. Tests use it to identify sprites.</summary>
    public List<int> Quads { get; } = [];

    /// <summary>One line per batch, with its look and values.</summary>
    public List<string> Batches { get; } = [];

    /// <summary>The clip rectangle of each batch.</summary>
    public List<RectInt?> Clips { get; } = [];

    public List<Vertex> Vertices { get; } = [];
    public List<int> Targets { get; } = [];
    public int TextureCount => textures.Count;

    /// <summary>How many times pixels of a texture were sent after it was created.</summary>
    public int UpdateCount { get; private set; }

    public void Clear()
    {
        Quads.Clear();
        Batches.Clear();
        Clips.Clear();
        Vertices.Clear();
        Targets.Clear();
    }

    public int CreateTexture(int width, int height, int levels, TextureWrap wrap, TextureFilter filter, ReadOnlySpan<byte> pixels)
    {
        if (!HasRoom)
            return 0;
        textures[++last] = $"{width}x{height}";
        return last;
    }

    public void UpdateTexture(int texture, RectInt area, int levels, ReadOnlySpan<byte> pixels)
    {
        Assert.True(textures.ContainsKey(texture));
        UpdateCount++;
    }

    public int CreateAlphaTexture(int width, int height) => CreateTexture(width, height, 1, TextureWrap.Clamp, TextureFilter.Smooth, []);
    public void UpdateAlpha(int texture, RectInt area, ReadOnlySpan<byte> alphas) => Assert.Equal(area.Width * area.Height, alphas.Length);
    public int CreateTarget(int width, int height, int samples) => CreateTexture(width, height, 1, TextureWrap.Clamp, TextureFilter.Smooth, []);
    public void Free(int texture) => Assert.True(textures.Remove(texture), "freed twice");
    public void SetTarget(int target, int width, int height, Color? clear) => Targets.Add(target);
    public void Read(int target, int width, int height, Span<byte> pixels) => pixels.Fill(255);

    public void Draw(DrawList list, in Matrix4x4 toClip)
    {
        foreach (var batch in list.Batches)
        {
            Assert.True(textures.ContainsKey(batch.Texture), "drawn with a texture that is gone");
            Batches.Add($"{batch.Look.ObjectName} {string.Join(' ', list.Values.Slice(batch.FirstValue, batch.Look.Values.Length).ToArray())}".Trim());
            Clips.Add(batch.Clip);
            for (int i = 0; i < batch.IndexCount; i += 6)
                Quads.Add(list.Vertices[batch.BaseVertex + list.Indices[batch.FirstIndex + i]].Color.R);
        }
        Vertices.AddRange(list.Vertices);
    }
}
