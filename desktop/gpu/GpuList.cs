using Raylib_cs;

namespace Cloverfold;

/// <summary>The vertices of one draw list in the graphics card's memory. A list that did not change is not sent again.</summary>
sealed unsafe class GpuList
{
    const int floats = 0x1406, bytes = 0x1401;

    DrawList list;
    int version, vertexRoom, indexRoom, baseVertex;
    uint array, vertices, indices;
    bool hasOwnIndices;

    /// <summary>The frame in which it was last drawn.</summary>
    public long LastUse { get; private set; }

    public bool Holds(DrawList other) => ReferenceEquals(list, other);

    /// <summary>Binds this list's buffers for drawing.</summary>
    public void Use(DrawList wanted, ReadOnlySpan<ushort> order, long frame)
    {
        LastUse = frame;
        if (array == 0)
            array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        bool isNew = !Holds(wanted) || version != wanted.Version, isOwnOrder = order == wanted.Indices;
        if (isNew)
        {
            (list, version) = (wanted, wanted.Version);
            if (wanted.Vertices.Length > vertexRoom || wanted.Indices.Length > indexRoom)
                Grow();
            fixed (Vertex* data = wanted.Vertices)
                Rlgl.UpdateVertexBuffer(vertices, data, wanted.Vertices.Length * sizeof(Vertex), 0);
        }
        if (isNew || !isOwnOrder || !hasOwnIndices)
            fixed (ushort* data = order)
                Rlgl.UpdateVertexBufferElements(indices, data, order.Length * sizeof(ushort), 0);
        hasOwnIndices = isOwnOrder;
    }

    public void Draw(in DrawBatch batch)
    {
        if (batch.BaseVertex != baseVertex)
            PointTo(batch.BaseVertex);
        Rlgl.DrawVertexArrayElements(batch.FirstIndex, batch.IndexCount, null);
    }

    void Grow()
    {
        if (vertices != 0)
        {
            Rlgl.UnloadVertexBuffer(vertices);
            Rlgl.UnloadVertexBuffer(indices);
        }
        vertexRoom = Math.Max(vertexRoom, list.Vertices.Length * 3 / 2);
        indexRoom = Math.Max(indexRoom, list.Indices.Length * 3 / 2);
        vertices = Rlgl.LoadVertexBuffer(null, vertexRoom * sizeof(Vertex), true);
        indices = Rlgl.LoadVertexBufferElement(null, indexRoom * sizeof(ushort), true);
        PointTo(0);
    }

    void PointTo(int first)
    {
        baseVertex = first;
        Rlgl.EnableVertexBuffer(vertices);
        int start = first * sizeof(Vertex);
        Rlgl.SetVertexAttribute(0, 3, floats, false, sizeof(Vertex), start);
        Rlgl.SetVertexAttribute(1, 4, bytes, true, sizeof(Vertex), start + 12);
        Rlgl.SetVertexAttribute(2, 2, floats, false, sizeof(Vertex), start + 16);
        for (uint i = 0; i < 3; i++)
            Rlgl.EnableVertexAttribute(i);
    }
}
