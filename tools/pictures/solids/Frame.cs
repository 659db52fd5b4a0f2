namespace Cloverfold.Pictures;

/// <summary>Maps world points to a picture that just fits the model, and optionally its shadow.</summary>
readonly struct Frame
{
    readonly float cell;

    public Frame(Triangle[] triangles, float cell, bool hasShadow)
    {
        this.cell = cell;
        Vector2 low = new(1e9f), high = new(-1e9f);
        foreach (ref readonly var triangle in triangles.AsSpan())
        {
            Grow(triangle.A, this);
            Grow(triangle.B, this);
            Grow(triangle.C, this);
        }
        int margin = hasShadow ? (int)(cell * 0.2f) + 3 : 2;
        Pivot = new Int2((int)MathF.Ceiling(-low.X) + margin, (int)MathF.Ceiling(-low.Y) + margin);
        Size = new Int2(Pivot.X + (int)MathF.Ceiling(high.X) + margin, Pivot.Y + (int)MathF.Ceiling(high.Y) + margin);

        void Grow(Vector3 point, in Frame frame)
        {
            Include(frame.FromPivot(point));
            if (hasShadow)
                Include(frame.FromPivot(point - Light.Sun * (point.Y / Light.Sun.Y)));
        }
        void Include(Vector2 place) => (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
    }

    public Int2 Size { get; }

    /// <summary>The pixel of the model's origin, from the upper left.</summary>
    public Int2 Pivot { get; }

    /// <summary>Right and down, in pixels.</summary>
    public Vector2 FromPivot(Vector3 point) => new((point.X - point.Z) * cell / 2, -(point.X + point.Z) * cell / 4 - point.Y * cell * Light.UpOnScreen);

    /// <summary>The point of the ground that a pixel shows.</summary>
    public Vector3 GroundAt(int x, int y)
    {
        float right = (x + 0.5f - Pivot.X) / cell, down = (y + 0.5f - Pivot.Y) / cell * 2;
        return new Vector3(right - down, 0.004f, -right - down);
    }
}
