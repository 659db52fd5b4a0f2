namespace Cloverfold.Pictures;

/// <summary>A sphere around everything that is lit together, and the height of its contents.</summary>
readonly record struct Volume(Vector3 Center, float Radius, float Height)
{
    public static Volume Around(Triangle[] triangles)
    {
        Vector3 low = new(1e9f), high = new(-1e9f);
        foreach (ref readonly var triangle in triangles.AsSpan())
        {
            low = Vector3.Min(low, Vector3.Min(triangle.A, Vector3.Min(triangle.B, triangle.C)));
            high = Vector3.Max(high, Vector3.Max(triangle.A, Vector3.Max(triangle.B, triangle.C)));
        }
        return new Volume((low + high) / 2, (high - low).Length() / 2 + 0.02f, high.Y);
    }

    /// <summary>Returns one volume for all frames of a figure, because separate ones would make the light flicker.</summary>
    public static Volume Around(IEnumerable<Mesh> frames)
    {
        float reach = 0, height = 0;
        foreach (var frame in frames)
            foreach (var triangle in frame.Triangles)
                (reach, height) = (MathF.Max(reach, triangle.A.X * triangle.A.X + triangle.A.Z * triangle.A.Z), MathF.Max(height, triangle.A.Y));
        return new Volume(new Vector3(0, height / 2, 0), MathF.Sqrt(reach + height * height / 4) + 0.02f, height);
    }
}
