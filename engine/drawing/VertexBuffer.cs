namespace Vantor.Engine;

/// <summary>A mesh under construction, with straight alpha. Painters fill it and mesh effects change it.</summary>
public sealed class VertexBuffer
{
    // The first quad makes room. Most pictures belong to windows that are seldom opened.
    Vertex[] vertices = [];
    ushort[] triangles = [];
    int triangleCount;

    /// <summary>Indices have 16 bits.</summary>
    public const int MostVertices = 65536;

    /// <summary>The number of distinct vertices.</summary>
    public int Count { get; private set; }

    public Span<Vertex> Vertices => vertices.AsSpan(0, Count);

    /// <summary>Three indices per triangle.</summary>
    public ReadOnlySpan<ushort> Triangles => triangles.AsSpan(0, triangleCount);

    public bool HasRoomFor(int vertices) => Count + vertices <= MostVertices;

    public Vertex Get(int index) => Vertices[index];
    public void Set(int index, in Vertex vertex) => Vertices[index] = vertex;

    public void AddVertex(in Vertex vertex)
    {
        if (Count == MostVertices)
            throw new InvalidOperationException($"A mesh may have {MostVertices} vertices: split it.");
        if (Count == vertices.Length)
            SharedArrays.Grow(ref vertices, Math.Max(4, Count * 2));
        vertices[Count++] = vertex;
    }

    public void AddVertex(Vector3 position, Color32 color, Vector2 uv) => AddVertex(new Vertex(position, color, uv));

    public void AddTriangle(int a, int b, int c)
    {
        if (triangleCount + 3 > triangles.Length)
            SharedArrays.Grow(ref triangles, Math.Max(6, triangles.Length * 2));
        triangles[triangleCount++] = (ushort)a;
        triangles[triangleCount++] = (ushort)b;
        triangles[triangleCount++] = (ushort)c;
    }

    /// <summary>Adds four vertices, given around the quad, and its two triangles.</summary>
    public void AddQuad(ReadOnlySpan<Vertex> corners)
    {
        int first = Count;
        for (int i = 0; i < 4; i++)
            AddVertex(corners[i]);
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first + 2, first + 3, first);
    }

    /// <summary>Adds an upright rectangle at depth 0: the points are its bottom left and top right corner.</summary>
    public void AddQuad(Vector2 from, Vector2 to, Color32 color, Vector2 uvFrom, Vector2 uvTo) => AddQuad([
        new Vertex(new Vector3(from, 0), color, uvFrom), new Vertex(new Vector3(from.X, to.Y, 0), color, new Vector2(uvFrom.X, uvTo.Y)),
        new Vertex(new Vector3(to, 0), color, uvTo), new Vertex(new Vector3(to.X, from.Y, 0), color, new Vector2(uvTo.X, uvFrom.Y))]);

    public void Clear() => Count = triangleCount = 0;

    /// <summary>Clears it and gives up its memory.</summary>
    public void Release()
    {
        Clear();
        SharedArrays.Return(ref vertices);
        SharedArrays.Return(ref triangles);
    }

    /// <summary>Fills the list with the corners of all triangles in order; a shared vertex comes once for each.</summary>
    public void GetStream(List<Vertex> stream)
    {
        stream.Clear();
        foreach (ushort index in Triangles)
            stream.Add(vertices[index]);
    }

    /// <summary>Replaces everything by triangles of three vertices each.</summary>
    public void SetStream(List<Vertex> stream)
    {
        Clear();
        for (int i = 0; i + 2 < stream.Count; i += 3)
        {
            for (int k = 0; k < 3; k++)
                AddVertex(stream[i + k]);
            AddTriangle(i, i + 1, i + 2);
        }
    }
}
