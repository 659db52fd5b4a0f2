namespace Cloverfold.Bench;

/// <summary>Counts how often each pixel of the window is painted, on average: what software drawing spends its time on.</summary>
sealed class OverdrawDevice : BlindDevice
{
    // The left, right, lower and upper edge of what is seen: inside, point · normal is at most 1.
    static readonly Vector2[] edges = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];

    List<Vector2> shape = [], cut = [];

    /// <summary>Painted since the last call of <see cref="Forget"/>.</summary>
    public double Screens { get; private set; }

    public void Forget() => Screens = 0;

    public override void Draw(DrawList list, in Matrix4x4 toClip)
    {
        foreach (ref readonly var batch in list.Batches)
        {
            double area = 0;
            for (var i = batch.FirstIndex; i < batch.FirstIndex + batch.IndexCount; i += 3)
            {
                shape.Clear();
                for (var corner = 0; corner < 3; corner++)
                {
                    var at = Vector4.Transform(new Vector4(list.Vertices[batch.BaseVertex + list.Indices[i + corner]].Position, 1), toClip);
                    shape.Add(new(at.X, at.Y));
                }
                area += SeenArea();
            }
            // What is seen is 2 wide and 2 high.
            Screens += area / 4;
        }
    }

    double SeenArea()
    {
        foreach (var edge in edges)
        {
            cut.Clear();
            for (var i = 0; i < shape.Count; i++)
            {
                Vector2 from = shape[i], to = shape[(i + 1) % shape.Count];
                float a = Vector2.Dot(from, edge) - 1, b = Vector2.Dot(to, edge) - 1;
                if (a <= 0)
                    cut.Add(from);
                if (a < 0 != b < 0 && a != b)
                    cut.Add(Vector2.Lerp(from, to, a / (a - b)));
            }
            (shape, cut) = (cut, shape);
        }
        double area = 0;
        for (var i = 0; i < shape.Count; i++)
        {
            Vector2 from = shape[i], to = shape[(i + 1) % shape.Count];
            area += from.X * to.Y - to.X * from.Y;
        }
        return Math.Abs(area) / 2;
    }
}
