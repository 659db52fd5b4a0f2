namespace Vantor.Engine;

/// <summary>A picture in its canvas's order, or a sprite, effect or mesh that stands between pictures.</summary>
sealed class CanvasItem
{
    uint placeSeen;
    int meshSeen;
    float alphaSeen;
    bool isStale;
    int firstVertex, vertexRoom, firstIndex, indexRoom;

    public UiPainter? Painter { get; private set; }
    public DrawUnit? Guest { get; private set; }
    public CanvasRegion? Region { get; private set; }

    /// <summary>The bounding box of its mesh in the canvas's local space.</summary>
    public Box Bounds { get; private set; }

    /// <summary>The index of its batch, or a negative number when it is invisible.</summary>
    public int Batch { get; set; }

    public void Show(UiPainter? painter, DrawUnit? guest, CanvasRegion? region)
    {
        (Painter, Guest, Region) = (painter, guest, region);
        meshSeen = -1;
        Batch = -2;
    }

    /// <summary>Checks whether the picture changed. Returns true if it now takes up different space.</summary>
    /// <param name="scale">Window pixels per canvas unit.</param>
    public bool Refresh(in Matrix4x4 toCanvas, float scale)
    {
        if (Painter == null)
            return false;
        uint place = Painter.Transform.WorldStamp;
        float alpha = Region is null ? 1 : Region.Alpha;
        if (place == placeSeen && meshSeen == Painter.MeshStamp && alpha == alphaSeen)
            return false;
        Matrix4x4 onCanvas = Painter.Transform.LocalToWorld * toCanvas;
        Painter.SoftenEdges(SoftEdges.PixelFor(onCanvas, scale));
        (placeSeen, meshSeen, alphaSeen, isStale) = (place, Painter.MeshStamp, alpha, true);
        Box old = Bounds;
        Bounds = Painter.Mesh.Count == 0 ? Box.Nothing : Box.Around(Painter.MeshBounds, onCanvas);
        return old.Min != Bounds.Min || old.Max != Bounds.Max || !HasRoom;
    }

    /// <summary>The number of vertices to reserve. A mesh that may grow, such as a text's, gets some spare ones.</summary>
    public int VerticesWanted => Painter!.Mesh.Count is var count && count is > 4 and < 8000 ? count + count / 16 * 4 + 12 : count;

    public bool HasRoom => Painter == null || Painter.Mesh.Count <= vertexRoom && Painter.Mesh.Triangles.Length <= indexRoom;

    public void TakeRoom(CanvasBatch batch)
    {
        vertexRoom = VerticesWanted;
        indexRoom = Painter!.Mesh.Triangles.Length + (vertexRoom - Painter.Mesh.Count) / 4 * 6;
        (firstVertex, firstIndex) = batch.Reserve(vertexRoom, indexRoom);
        isStale = true;
    }

    /// <summary>Writes its finished vertices into its batch, if they changed.</summary>
    public void Write(CanvasBatch batch, DrawList list, bool force)
    {
        if (!isStale && !force)
            return;
        isStale = false;
        VertexBuffer mesh = Painter!.Mesh;
        Matrix4x4 m = Painter.PlaceToDraw();
        Vector3 x = new(m.M11, m.M12, m.M13), y = new(m.M21, m.M22, m.M23), z = new(m.M31, m.M32, m.M33), at = m.Translation;
        Span<Vertex> target = batch.Vertices.Slice(firstVertex, vertexRoom);
        Color32 last = default, shaded = default;
        for (int i = 0; i < mesh.Count; i++)
        {
            ref readonly Vertex from = ref mesh.Vertices[i];
            if (i == 0 || from.Color != last)
            {
                last = from.Color;
                Color color = last;
                shaded = list.Shade(color.WithAlpha(color.A * alphaSeen));
            }
            target[i] = new(at + x * from.Position.X + y * from.Position.Y + z * from.Position.Z, shaded, from.UV);
        }
        Span<ushort> triangles = batch.Indices.Slice(firstIndex, indexRoom);
        for (int i = 0; i < mesh.Triangles.Length; i++)
            triangles[i] = (ushort)(mesh.Triangles[i] + firstVertex);
        // The spare room is filled too, because software drawing compares a checksum of all vertices with that of the last frame.
        triangles[mesh.Triangles.Length..].Fill((ushort)firstVertex);
        if (mesh.Count > 0)
            target[mesh.Count..].Fill(target[0]);
    }
}
