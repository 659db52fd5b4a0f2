namespace Vantor.Engine;

/// <summary>Triangles shown by a <see cref="MeshPainter"/>, in parts that may have a material each.</summary>
public sealed class Mesh : EngineObject
{
    Vector3[] vertices = [];
    Vector2[] uv = [];
    Color32[] colors = [];
    int[][] parts = [[]];
    Vertex[]? corners;
    List<(Vertex[] Vertices, ushort[] Triangles)>?[] pieces = [null];

    /// <summary>The vertices in local space. Assign the array again after changing it.</summary>
    public Vector3[] Vertices
    {
        get => vertices;
        set => Change(ref vertices, value);
    }

    /// <summary>The texture coordinates of each vertex; (0, 0) where they are missing.</summary>
    public Vector2[] UV
    {
        get => uv;
        set => Change(ref uv, value);
    }

    /// <summary>The colour of each vertex; white where it is missing.</summary>
    public Color32[] Colors
    {
        get => colors;
        set => Change(ref colors, value);
    }

    public int PartCount
    {
        get => parts.Length;
        set
        {
            int old = parts.Length;
            Array.Resize(ref parts, Math.Max(1, value));
            for (int i = old; i < parts.Length; i++)
                parts[i] = [];
            Forget();
        }
    }

    /// <summary>The smallest box around the vertices, as last computed.</summary>
    public Bounds Bounds { get; private set; }

    public void SetVertices(List<Vector3> list) => Vertices = [.. list];
    public void SetUV(List<Vector2> list) => UV = [.. list];

    /// <summary>Sets the triangles of a part, three indices each.</summary>
    public void SetTriangles(IReadOnlyList<int> triangles, int part = 0)
    {
        if (triangles.Count % 3 != 0)
            throw new ArgumentException($"Triangles have three corners each; {triangles.Count} indices are not whole triangles.");
        foreach (int index in triangles)
            if ((uint)index >= (uint)vertices.Length)
                throw new ArgumentException($"The mesh {ObjectName} has {vertices.Length} vertices, yet a triangle names number {index}.");
        parts[part] = [.. triangles];
        Forget();
    }

    public ReadOnlySpan<int> GetTriangles(int part = 0) => parts[part];

    public void RecalculateBounds()
    {
        var (low, high) = vertices.Length == 0 ? (default, default) : (vertices[0], vertices[0]);
        foreach (var vertex in vertices)
            (low, high) = (Vector3.Min(low, vertex), Vector3.Max(high, vertex));
        Bounds = new Bounds((low + high) / 2, high - low);
        Drawing.Touch();
    }

    public void Clear()
    {
        (vertices, uv, colors, parts, Bounds) = ([], [], [], [[]], default);
        Forget();
    }

    /// <summary>Returns a part split into pieces that do not exceed the device's vertex limit.</summary>
    internal List<(Vertex[] Vertices, ushort[] Triangles)> Pieces(int part)
    {
        if (pieces[part] is { } known)
            return known;
        const int limit = ushort.MaxValue / 3 * 3;
        corners ??= MakeCorners();
        var made = new List<(Vertex[], ushort[])>();
        var triangles = parts[part];
        if (corners.Length <= limit)
            made.Add((corners, Array.ConvertAll(triangles, index => (ushort)index)));
        else
            for (int start = 0; start < triangles.Length; start += limit)
            {
                var some = triangles.AsSpan(start, Math.Min(limit, triangles.Length - start));
                var (piece, order) = (new Vertex[some.Length], new ushort[some.Length]);
                for (int i = 0; i < some.Length; i++)
                    (piece[i], order[i]) = (corners[some[i]], (ushort)i);
                made.Add((piece, order));
            }
        return pieces[part] = made;
    }

    Vertex[] MakeCorners()
    {
        var made = new Vertex[vertices.Length];
        for (int i = 0; i < made.Length; i++)
            made[i] = new Vertex(vertices[i], i < colors.Length ? colors[i] : new Color32(255, 255, 255), i < uv.Length ? uv[i] : default);
        return made;
    }

    void Change<T>(ref T[] field, T[] value)
    {
        field = value ?? [];
        Forget();
    }

    void Forget()
    {
        corners = null;
        pieces = new List<(Vertex[], ushort[])>?[parts.Length];
        Drawing.Touch();
    }
}
