using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>Pictures of a canvas that are drawn in one go, as finished vertices.</summary>
sealed class CanvasBatch
{
    /// <summary>Indices have 16 bits.</summary>
    const int MaxVertices = 65536;
    /// <summary>The limit for nested rotated masks. Outer masks beyond it clip only to their bounding boxes.</summary>
    const int MaxSides = 12;
    const int MaxCorners = 65535 / 3 * 3;
    static readonly List<Plane> sides = [];
    static readonly List<ushort> order = [];
    static readonly List<Vertex> corners = [];

    readonly List<CanvasItem> items = [];
    readonly List<Box> boxes = [];
    Vertex[] vertices = [];
    ushort[] indices = [];
    Material? material;
    Texture? texture;
    DrawUnit? guest;
    CanvasRegion? region, cut;
    Box around;
    Color32 tint;
    int vertexCount, indexCount, wanted;

    public Span<Vertex> Vertices => vertices.AsSpan(0, vertexCount);
    public Span<ushort> Indices => indices.AsSpan(0, indexCount);

    /// <summary>Resets the batch and takes its state from the first item.</summary>
    public void Begin(CanvasItem item)
    {
        items.Clear();
        boxes.Clear();
        (guest, region, cut, around, wanted) = (item.Guest, item.Region, item.Region?.Cut, Box.Nothing, 0);
        (material, texture) = item.Painter is { } painter ? (painter.DrawnMaterial, painter.DrawnTexture) : default;
    }

    public bool Takes(CanvasItem item) =>
        guest == null && ReferenceEquals(item.Painter!.DrawnTexture, texture) && ReferenceEquals(item.Painter.DrawnMaterial, material)
        && ReferenceEquals(item.Region?.Cut, cut) && wanted + item.VerticesWanted <= MaxVertices;

    /// <summary>Returns true if something in the batch may overlap the box, so that their drawing order matters.</summary>
    public bool Meets(in Box box)
    {
        if (guest != null)
            return true;
        if (!around.Overlaps(box))
            return false;
        foreach (ref readonly Box one in CollectionsMarshal.AsSpan(boxes))
            if (one.Overlaps(box))
                return true;
        return false;
    }

    public void Add(CanvasItem item)
    {
        items.Add(item);
        boxes.Add(item.Bounds);
        around = around.With(item.Bounds);
        wanted += item.VerticesWanted;
    }

    /// <summary>Assigns each item its range of vertices.</summary>
    public void Arrange()
    {
        vertexCount = indexCount = 0;
        foreach (CanvasItem item in items)
            item.TakeRoom(this);
    }

    public (int Vertex, int Index) Reserve(int vertexRoom, int indexRoom)
    {
        (int Vertex, int Index) first = (vertexCount, indexCount);
        vertexCount += vertexRoom;
        indexCount += indexRoom;
        if (vertexCount > vertices.Length)
            SharedArrays.Grow(ref vertices, vertexCount);
        if (indexCount > indices.Length)
            SharedArrays.Grow(ref indices, indexCount);
        return first;
    }

    /// <summary>Gives up its memory.</summary>
    public void Release()
    {
        SharedArrays.Return(ref vertices);
        SharedArrays.Return(ref indices);
    }

    /// <summary>Draws the hosted unit, or else updates the vertices of changed items and adds them all to the list.</summary>
    public void Draw(DrawList list)
    {
        RectInt? clip = cut?.PixelsIn(list.View);
        if (clip is { Width: 0 } or { Height: 0 })
            return;
        list.Clip = clip;
        if (guest != null)
        {
            if (!guest.IsActiveAndEnabled)
                return;
            if (ReferenceEquals(list.View.Camera, null) || list.View.Sees(guest.Bounds))
                Drawing.MarkSeen(guest);
            list.Fade = region is null ? 1 : region.Alpha;
            guest.Draw(list);
            list.Fade = 1;
            return;
        }
        if (!list.Use(texture, material))
            return;
        Color32 tintNow = list.Shade(Color.White);
        foreach (CanvasItem item in items)
            item.Write(this, list, tintNow != tint);
        tint = tintNow;
        sides.Clear();
        if (cut is not null)
            cut.AddTurnedSides(list.View, sides);
        if (sides.Count == 0)
            Vertices.CopyTo(list.Add(vertexCount, Indices));
        else
            DrawCut(list);
    }

    /// <summary>Draws the contents of rotated masks by clipping the triangles themselves.</summary>
    void DrawCut(DrawList list)
    {
        Span<Vertex> shape = stackalloc Vertex[3 + MaxSides], kept = stackalloc Vertex[3 + MaxSides];
        corners.Clear();
        for (int i = 0; i + 2 < indexCount; i += 3)
        {
            (shape[0], shape[1], shape[2]) = (vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
            int count = 3;
            for (int side = 0; side < Math.Min(sides.Count, MaxSides) && count > 0; side++)
            {
                count = FillCut.Keep(shape[..count], kept, sides[side]);
                kept[..count].CopyTo(shape);
            }
            for (int k = 2; k < count; k++)
                corners.AddRange([shape[0], shape[k - 1], shape[k]]);
        }
        for (int start = 0; start < corners.Count; start += MaxCorners)
        {
            int count = Math.Min(MaxCorners, corners.Count - start);
            while (order.Count < count)
                order.Add((ushort)order.Count);
            CollectionsMarshal.AsSpan(corners).Slice(start, count).CopyTo(list.Add(count, CollectionsMarshal.AsSpan(order)[..count]));
        }
    }
}
