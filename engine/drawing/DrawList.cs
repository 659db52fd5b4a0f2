namespace Vantor.Engine;

/// <summary>
/// What one camera sees, as triangles in drawing order. A painter sets the state with <see cref="Use"/> and then adds its triangles. Consecutive
/// triangles with the same state become one batch.
/// </summary>
public sealed class DrawList
{
    // Indices have 16 bits; a longer list goes on with a new base.
    const int BlockLimit = 65536;

    static readonly int colorId = Material.PropertyId("_Color"), textureId = Material.PropertyId("_MainTex"),
        secondId = Material.PropertyId("_SecondTex");

    Vertex[] vertices = new Vertex[1024];
    ushort[] indices = new ushort[1536];
    DrawBatch[] batches = new DrawBatch[16];
    Vector4[] values = new Vector4[16];
    int vertexCount, indexCount, batchCount, valueCount, baseVertex;

    // The arguments and the result of the last call of Use.
    Texture? texture;
    Material? material;
    MaterialBlock? block;
    RectInt? clip;
    DrawBatch next;
    Vector4 tint;
    bool isOpen;

    /// <summary>The triangles' corners in world space, or in pixels for what is drawn without a camera.</summary>
    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, vertexCount);

    public ReadOnlySpan<ushort> Indices => indices.AsSpan(0, indexCount);
    public ReadOnlySpan<DrawBatch> Batches => batches.AsSpan(0, batchCount);
    public ReadOnlySpan<Vector4> Values => values.AsSpan(0, valueCount);

    /// <summary>Incremented whenever the list is refilled.</summary>
    public int Version { get; private set; }

    /// <summary>The view that the list is filled for.</summary>
    public DrawView View { get; internal set; } = new();

    /// <summary>So many of the first indices belong to the ground and to what lies on it, which seldom change: to the sorting layers below <c>MovingShadows</c>.</summary>
    public int GroundIndexCount { get; set; }

    /// <summary>Whether a device that draws slowly may go on showing an older content of the list. See <see cref="Camera.MayStandStill"/>.</summary>
    public bool MayStandStill { get; internal set; }

    /// <summary>The clip rectangle for the following triangles, in pixels from the bottom left. Null means no clipping.</summary>
    public RectInt? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            clip = value;
            isOpen = false;
        }
    }

    /// <summary>A factor for the alpha of later triangles.</summary>
    internal float Fade
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            isOpen = false;
        }
    } = 1;

    /// <summary>Whether two batches of this list could be one, if nothing had to be drawn between them.</summary>
    public bool HaveSameState(in DrawBatch a, in DrawBatch b)
    {
        if (a.Texture != b.Texture || a.SecondTexture != b.SecondTexture || a.Clip != b.Clip || a.BaseVertex != b.BaseVertex
            || !ReferenceEquals(a.Look.Body, b.Look.Body))
            return false;
        int count = a.Look.Values.Length;
        return values.AsSpan(a.FirstValue, count).SequenceEqual(values.AsSpan(b.FirstValue, count));
    }

    /// <summary>Removes all triangles.</summary>
    public void Clear()
    {
        GroundIndexCount = vertexCount = indexCount = batchCount = valueCount = baseVertex = 0;
        (texture, material, block, clip, isOpen) = (null, null, null, null, false);
        Version++;
    }

    /// <summary>
    /// Sets the state of the following triangles. Without a picture the material's texture is used, and without that they have a plain colour.
    /// Returns false if the picture or the material is destroyed.
    /// </summary>
    public bool Use(Texture? picture, Material? look, MaterialBlock? own = null)
    {
        // A page may have got another sprite since the last call, whose pixels it must load.
        if (isOpen && ReferenceEquals(picture, texture) && ReferenceEquals(look, material) && ReferenceEquals(own, block)
            && picture is not SpritePage { HasNewSprites: true })
            return true;
        (texture, material, block, isOpen) = (picture, look, own, false);
        if (ReferenceEquals(look, null))
            look = Material.Default;
        if (look == null)
            return false;
        if (own != null && own.TryGet(textureId, out Texture? replaced))
            picture = replaced;
        if (ReferenceEquals(picture, null))
            picture = look.MainTexture;
        if (ReferenceEquals(picture, null))
            picture = Texture.White;
        int number = picture.Prepare();
        if (number == 0)
            return false;

        isOpen = true;
        tint = Vector4.One;
        if (look.Values.TryGet(colorId, out Vector4 color))
            tint = color;
        if (own != null && own.TryGet(colorId, out color))
            tint = color;
        tint.W *= Fade;

        bool isFlat = ReferenceEquals(picture, Texture.White) && ReferenceEquals(look.Look, Look.Sprite);
        next = new DrawBatch { Texture = number, Look = isFlat ? Look.Flat : look.Look, Clip = clip, BaseVertex = baseVertex, FirstValue = valueCount };
        Texture? second = null;
        if (own == null || !own.TryGet(secondId, out second))
            look.Values.TryGet(secondId, out second);
        if (second != null)
            next.SecondTexture = second.Prepare();
        foreach (var known in look.Look.Values)
        {
            if (valueCount == values.Length)
                Array.Resize(ref values, valueCount * 2);
            if ((own == null || !own.TryGet(known.Id, out Vector4 value)) && !look.Values.TryGet(known.Id, out value))
                value = known.Default;
            values[valueCount++] = value;
        }
        if (batchCount > 0 && HaveSameState(batches[batchCount - 1], next))
            (valueCount, next.FirstValue) = (next.FirstValue, batches[batchCount - 1].FirstValue);
        else
            OpenBatch();
        return true;
    }

    /// <summary>Converts a colour to the device's format and multiplies it by the material's colour.</summary>
    public Color32 Shade(Color color)
    {
        var all = new Vector4(color.R, color.G, color.B, color.A) * tint;
        return Pack(all);
    }

    /// <summary>
    /// Reserves quads. The vertices of each are bottom left, top left, top right and bottom right. Get their colours from <see cref="Shade(Color)"/>.
    /// </summary>
    public Span<Vertex> AddQuads(int count)
    {
        var room = Reserve(count * 4, count * 6, out int first);
        var target = indices.AsSpan(indexCount - count * 6, count * 6);
        for (int i = 0; i < target.Length; i += 6, first += 4)
        {
            target[i + 5] = (ushort)(first + 3);
            target[i] = target[i + 3] = (ushort)first;
            target[i + 1] = (ushort)(first + 1);
            target[i + 2] = target[i + 4] = (ushort)(first + 2);
        }
        return room;
    }

    /// <summary>Reserves at most 65,536 vertices and adds their triangles. The indices are relative to the first of these vertices.</summary>
    public Span<Vertex> Add(int count, ReadOnlySpan<ushort> triangles)
    {
        var room = Reserve(count, triangles.Length, out int first);
        var target = indices.AsSpan(indexCount - triangles.Length, triangles.Length);
        for (int i = 0; i < target.Length; i++)
            target[i] = (ushort)(triangles[i] + first);
        return room;
    }

    /// <summary>Adds a mesh whose colours are not premultiplied, transformed by the matrix.</summary>
    public void Add(VertexBuffer mesh, in Matrix4x4 toWorld) => Add(mesh.Vertices, mesh.Triangles, toWorld, Vector4.One);

    /// <summary>Adds triangles whose colours are not premultiplied, transformed by the matrix and multiplied by a colour.</summary>
    public void Add(ReadOnlySpan<Vertex> mesh, ReadOnlySpan<ushort> triangles, in Matrix4x4 toWorld, Vector4 color)
    {
        var room = Add(mesh.Length, triangles);
        Vector3 x = new(toWorld.M11, toWorld.M12, toWorld.M13), y = new(toWorld.M21, toWorld.M22, toWorld.M23),
            z = new(toWorld.M31, toWorld.M32, toWorld.M33), at = toWorld.Translation;
        var factor = color * tint;
        for (int i = 0; i < mesh.Length; i++)
        {
            ref readonly var from = ref mesh[i];
            room[i] = new Vertex(at + x * from.Position.X + y * from.Position.Y + z * from.Position.Z, Shade(from.Color, factor), from.UV);
        }
    }

    static readonly Vector4 fromByte = new(1 / 255f);

    Color32 Shade(Color32 color, Vector4 factor)
    {
        if (factor == Vector4.One && color.A == 255 && !next.Look.Adds)
            return color;
        return Pack(new Vector4(color.R, color.G, color.B, color.A) * fromByte * factor);
    }

    Color32 Pack(Vector4 color)
    {
        float alpha = Math.Clamp(color.W, 0, 1);
        var bytes = Vector4.Clamp(new Vector4(color.X * alpha, color.Y * alpha, color.Z * alpha, alpha), Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return new Color32((byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, next.Look.Adds ? (byte)0 : (byte)bytes.W);
    }

    void OpenBatch()
    {
        if (batchCount == batches.Length)
            Array.Resize(ref batches, batchCount * 2);
        next.BaseVertex = baseVertex;
        next.FirstIndex = indexCount;
        next.IndexCount = 0;
        batches[batchCount++] = next;
    }

    Span<Vertex> Reserve(int count, int indicesNeeded, out int first)
    {
        if (!isOpen)
            throw new InvalidOperationException("Call Use before adding triangles, and add none when it is false.");
        if (count > BlockLimit)
            throw new ArgumentException($"A mesh may have {BlockLimit} vertices, not {count}: split it.");
        if (vertexCount + count - baseVertex > BlockLimit)
        {
            baseVertex = vertexCount;
            OpenBatch();
        }
        if (vertexCount + count > vertices.Length)
            Array.Resize(ref vertices, Math.Max(vertices.Length * 2, vertexCount + count));
        if (indexCount + indicesNeeded > indices.Length)
            Array.Resize(ref indices, Math.Max(indices.Length * 2, indexCount + indicesNeeded));
        first = vertexCount - baseVertex;
        vertexCount += count;
        indexCount += indicesNeeded;
        batches[batchCount - 1].IndexCount += indicesNeeded;
        return vertices.AsSpan(vertexCount - count, count);
    }
}
