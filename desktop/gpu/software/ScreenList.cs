using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using BitOperations = System.Numerics.BitOperations;

namespace Cloverfold;

/// <summary>
/// A draw list as it lies on the screen, cut into pieces. A piece is a sprite, a letter or another run of triangles that share vertices.
/// </summary>
sealed class ScreenList
{
    readonly List<Piece> pieces = [];
    // For each state, the first batch that has it.
    readonly List<int> states = [];
    readonly List<Piece> moving = [];
    readonly DrawList frozen = new();
    HashSet<uint> seen = [], formerlySeen = [];
    Vector2[] points = [];
    (DrawList List, int Version) source;
    Matrix4x4 view;
    PixelBox screen;

    /// <param name="State">Pieces with the same number can be drawn in one batch. It is negative for those that use the copy of a page.</param>
    /// <param name="Checksum">Covers all that decides how the piece looks, except the view and the values of its look.</param>
    public readonly record struct Piece(
        int Batch, int State, int Texture, int FirstIndex, int IndexCount, PixelBox Box, uint Checksum, uint ValuesChecksum);

    public DrawList List { get; private set; }
    public Matrix4x4 ToClip { get; private set; }
    public ReadOnlySpan<Piece> Pieces => CollectionsMarshal.AsSpan(pieces);

    /// <summary>So many of the first pieces are ground that can be cached.</summary>
    public int GroundCount { get; private set; }

    /// <summary>The pieces of ground that are flowing water.</summary>
    public Range Flow
    {
        get
        {
            int start = 0;
            while (start < GroundCount && !Flows(start))
                start++;
            int end = start;
            while (end < GroundCount && Flows(end))
                end++;
            return start..end;

            bool Flows(int piece) => List.Batches[pieces[piece].Batch].Look.HasSteadyAlpha;
        }
    }

    /// <summary>Whether the view shows the world at another size than in the last frame.</summary>
    public bool IsZooming { get; private set; }

    /// <summary>The pixel at which the world's origin lies. A view with cached ground is shifted to make that a whole one.</summary>
    public Int2 Origin { get; private set; }

    bool HasPerspective => ToClip is not { M14: 0, M24: 0, M34: 0, M44: 1 };

    public ReadOnlySpan<ushort> IndicesOf(in Piece piece) => List.Indices.Slice(piece.FirstIndex, piece.IndexCount);

    /// <summary>
    /// The pixels to which a piece's indices point. Empty for a view with perspective, whose pieces all count as filling the screen.
    /// </summary>
    public ReadOnlySpan<Vector2> PointsFor(in Piece piece) => HasPerspective ? default : points.AsSpan(List.Batches[piece.Batch].BaseVertex);

    /// <summary>Takes the list of this frame. A list that may stand still is taken once, and again only when its view changes.</summary>
    public void Read(DrawList list, in Matrix4x4 toClip, PixelBox wholeScreen, FittedPages pages)
    {
        bool isFrozen = ReferenceEquals(List, frozen);
        bool isSameView = ReferenceEquals(list, source.List) && toClip == view && wholeScreen == screen;
        if (isSameView && !IsZooming && isFrozen == list.MayStandStill && (isFrozen || list.Version == source.Version))
            return;
        IsZooming = toClip with { Translation = default } != view with { Translation = default };
        (source, view, ToClip, screen) = ((list, list.Version), toClip, toClip, wholeScreen);
        if (list.MayStandStill)
            frozen.CopyFrom(list);
        List = list.MayStandStill ? frozen : list;
        int groundIndices = HasPerspective ? 0 : list.GroundIndexCount;
        if (groundIndices > 0 && !IsZooming)
            SnapToPixels();
        Project();
        pieces.Clear();
        states.Clear();
        for (int batch = 0; batch < List.Batches.Length; batch++)
            Cut(batch);
        for (GroundCount = 0; GroundCount < pieces.Count && pieces[GroundCount].FirstIndex < groundIndices;)
            GroundCount++;
        (seen, formerlySeen) = (formerlySeen, seen);
        seen.Clear();
        if (GroundCount == 0)
            return;
        foreach (ref readonly var piece in Pieces)
            seen.Add(piece.Checksum);
        if (!IsZooming)
            UseCopies(pages);
        SetAside(formerlySeen, screen);
    }

    /// <summary>Takes a copy of a list and of its pieces of ground.</summary>
    public void CopyGround(ScreenList other)
    {
        frozen.CopyFrom(other.List);
        (List, ToClip, screen, GroundCount) = (frozen, other.ToClip, other.screen, other.GroundCount);
        if (points.Length < List.Vertices.Length)
            points = new Vector2[other.points.Length];
        other.points.AsSpan(0, List.Vertices.Length).CopyTo(points);
        pieces.Clear();
        pieces.AddRange(other.Pieces[..GroundCount]);
    }

    /// <summary>Whether a piece with this checksum is on the screen.</summary>
    public bool Shows(uint checksum) => seen.Contains(checksum);

    /// <summary>Makes the next <see cref="Read"/> take its list in any case.</summary>
    public void Forget() => source = default;

    /// <summary>Lets the sprites above the ground that have not moved be drawn from copies of their pages.</summary>
    void UseCopies(FittedPages pages)
    {
        foreach (ref var piece in CollectionsMarshal.AsSpan(pieces)[GroundCount..])
        {
            if (!formerlySeen.Contains(piece.Checksum) || !ReferenceEquals(List.Batches[piece.Batch].Look.Body, Look.Sprite.Body))
                continue;
            int copy = SizeOfPage(piece) is { } size ? pages.CopyFor(piece.Texture, size, piece.Box.Area) : 0;
            if (copy != 0)
                piece = piece with { State = ~piece.State, Texture = copy, Checksum = BitOperations.Crc32C(piece.Checksum, (uint)copy) };
        }
    }

    /// <summary>How many pixels the whole texture of a piece would fill on the screen. Null if the piece does not show it upright.</summary>
    Vector2? SizeOfPage(in Piece piece)
    {
        const float MostOff = 0.1f;
        var indices = IndicesOf(piece);
        var points = PointsFor(piece);
        var vertices = List.Vertices[List.Batches[piece.Batch].BaseVertex..];
        int first = indices[0], opposite = first;
        float largest = 0;
        foreach (int i in indices)
        {
            var across = vertices[i].UV - vertices[first].UV;
            if (Math.Abs(across.X * across.Y) > largest)
                (largest, opposite) = (Math.Abs(across.X * across.Y), i);
        }
        if (opposite == first)
            return null;
        var size = (points[opposite] - points[first]) / (vertices[opposite].UV - vertices[first].UV);
        foreach (int i in indices)
        {
            var off = Vector2.Abs(points[first] + (vertices[i].UV - vertices[first].UV) * size - points[i]);
            if (off.X > MostOff || off.Y > MostOff)
                return null;
        }
        return Vector2.Abs(size);
    }

    /// <summary>
    /// Takes pieces that are not known, such as the shadow of a walker, out of the ground and puts them behind that. Those over which others lie
    /// stay.
    /// </summary>
    /// <param name="known">The checksums of the others.</param>
    /// <param name="area">Only pieces that reach into it are taken.</param>
    public void SetAside(ICollection<uint> known, PixelBox area)
    {
        moving.Clear();
        for (int i = GroundCount - 1; i >= 0; i--)
        {
            var piece = pieces[i];
            if (known.Contains(piece.Checksum) || piece.Box.Within(area).IsEmpty || IsCovered(i))
                continue;
            moving.Add(piece);
            pieces.RemoveAt(i);
            GroundCount--;
        }
        for (int i = moving.Count - 1; i >= 0; i--)
            pieces.Insert(GroundCount + moving.Count - 1 - i, moving[i]);
    }

    bool IsCovered(int number)
    {
        for (int i = number + 1; i < GroundCount; i++)
            if (!pieces[i].Box.Within(pieces[number].Box).IsEmpty)
                return true;
        return false;
    }

    void SnapToPixels()
    {
        float halfWidth = screen.Right / 2f, halfHeight = screen.Top / 2f;
        Origin = new(Maths.ToInt((view.M41 + 1) * halfWidth), Maths.ToInt((view.M42 + 1) * halfHeight));
        ToClip = view with { M41 = Origin.X / halfWidth - 1, M42 = Origin.Y / halfHeight - 1 };
    }

    void Project()
    {
        var vertices = List.Vertices;
        if (points.Length < vertices.Length)
            points = new Vector2[vertices.Length * 3 / 2];
        var toPixels = ToClip * Matrix4x4.CreateTranslation(1, 1, 0) * Matrix4x4.CreateScale(screen.Right / 2f, screen.Top / 2f, 1);
        for (int i = 0; i < vertices.Length; i++)
            points[i] = System.Numerics.Vector.AsVector2(Vector4.Transform(vertices[i].Position, toPixels));
    }

    void Cut(int number)
    {
        ref readonly var batch = ref List.Batches[number];
        int state = StateOf(number);
        uint checksum = (uint)HashCode.Combine(batch.Texture, batch.SecondTexture, RuntimeHelpers.GetHashCode(batch.Look.Body), batch.Clip);
        uint values = Add(0, List.Values.Slice(batch.FirstValue, batch.Look.Values.Length));
        var visible = batch.Clip is { } clip ? screen.Within(new(clip)) : screen;
        var indices = List.Indices;
        for (int at = batch.FirstIndex, end = at + batch.IndexCount; at < end;)
        {
            int first = at, lowest = int.MaxValue, highest = -1;
            uint sum = checksum;
            for (; at < end; at += 3)
            {
                int a = indices[at], b = indices[at + 1], c = indices[at + 2], least = Math.Min(a, Math.Min(b, c));
                if (at > first && least > highest)
                    break;
                (lowest, highest) = (Math.Min(lowest, least), Math.Max(highest, Math.Max(a, Math.Max(b, c))));
                sum = BitOperations.Crc32C(sum, (ulong)(a - lowest) << 32 | (ulong)(uint)(b - lowest) << 16 | (uint)(c - lowest));
            }
            int start = batch.BaseVertex + lowest, count = highest - lowest + 1;
            var box = HasPerspective ? visible : visible.Within(BoxAround(points.AsSpan(start, count)));
            if (box.IsEmpty)
                continue;
            pieces.Add(new(number, state, batch.Texture, first, at - first, box, Add(sum, List.Vertices.Slice(start, count)), values));
        }
    }

    static PixelBox BoxAround(ReadOnlySpan<Vector2> corners)
    {
        Vector2 low = corners[0], high = low;
        foreach (var corner in corners)
            (low, high) = (Vector2.MinNative(low, corner), Vector2.MaxNative(high, corner));
        return PixelBox.Around(low, high);
    }

    int StateOf(int number)
    {
        for (int i = 0; i < states.Count; i++)
            if (List.HaveSameState(List.Batches[states[i]], List.Batches[number]))
                return i;
        states.Add(number);
        return states.Count - 1;
    }

    static uint Add<T>(uint sum, ReadOnlySpan<T> values) where T : struct
    {
        foreach (ulong word in MemoryMarshal.Cast<T, ulong>(values))
            sum = BitOperations.Crc32C(sum, word);
        return sum;
    }
}
