namespace Vantor.Engine;

/// <summary>Clips a mesh to the visible part of a filled image.</summary>
readonly struct FillCut(FillKind kind, float fill, Rect place)
{
    [ThreadStatic] static List<Vertex>? stream, kept;

    public void Apply(VertexBuffer mesh)
    {
        if (fill >= 1)
            return;
        (stream, kept) = (stream ?? [], kept ?? []);
        kept.Clear();
        mesh.GetStream(stream);
        if (fill > 0)
            switch (kind)
            {
                case FillKind.Right: Keep(new(-1, 0), new(place.XMin + place.Width * fill, 0)); break;
                case FillKind.Left: Keep(new(1, 0), new(place.XMax - place.Width * fill, 0)); break;
                case FillKind.Up: Keep(new(0, -1), new(0, place.YMin + place.Height * fill)); break;
                case FillKind.Down: Keep(new(0, 1), new(0, place.YMax - place.Height * fill)); break;
                default: KeepSector(); break;
            }
        mesh.SetStream(kept);
    }

    /// <summary>A sector of more than 180 degrees is split into a half and the rest.</summary>
    void KeepSector()
    {
        float side = kind == FillKind.Clockwise ? 1 : -1;
        (float sin, float cos) = MathF.SinCos(fill * MathF.Tau);
        Vector2 firstHalf = new(side, 0), end = new(-side * cos, sin);
        if (fill <= 0.5f)
        {
            Keep(firstHalf, place.Center, end);
            return;
        }
        Keep(firstHalf, place.Center);
        Keep(-firstHalf, place.Center, end);
    }

    /// <summary>Keeps what lies on the inner side of a line through a point, and of a second one.</summary>
    void Keep(Vector2 inwards, Vector2 through, Vector2? second = null)
    {
        Span<Vertex> shape = stackalloc Vertex[8], cut = stackalloc Vertex[8];
        for (int i = 0; i + 2 < stream!.Count; i += 3)
        {
            (shape[0], shape[1], shape[2]) = (stream[i], stream[i + 1], stream[i + 2]);
            int count = Keep(shape[..3], cut, new(new(inwards, 0), new Vector3(through, 0)));
            cut[..count].CopyTo(shape);
            if (second is { } other)
            {
                count = Keep(shape[..count], cut, new(new(other, 0), new Vector3(through, 0)));
                cut[..count].CopyTo(shape);
            }
            for (int k = 2; k < count; k++)
            {
                kept!.Add(shape[0]);
                kept.Add(shape[k - 1]);
                kept.Add(shape[k]);
            }
        }
    }

    /// <summary>Clips a convex polygon to the front of a plane and returns the new corner count, which grows by one at most.</summary>
    public static int Keep(ReadOnlySpan<Vertex> shape, Span<Vertex> cut, in Plane side)
    {
        int count = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            ref readonly Vertex a = ref shape[i], b = ref shape[(i + 1) % shape.Length];
            float depthA = side.DistanceTo(a.Position), depthB = side.DistanceTo(b.Position);
            if (depthA >= 0)
                cut[count++] = a;
            if (depthA >= 0 == depthB >= 0)
                continue;
            float t = depthA / (depthA - depthB);
            cut[count++] = new(Vector3.Lerp(a.Position, b.Position, t), Color.Lerp(a.Color, b.Color, t), Vector2.Lerp(a.UV, b.UV, t));
        }
        return count;
    }
}
