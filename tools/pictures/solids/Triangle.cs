namespace Cloverfold.Pictures;

/// <summary>One triangle of a model, with all that is needed to colour any point of it.</summary>
struct Triangle
{
    public Vector3 A, B, C;
    public Vector3 NormalA, NormalB, NormalC;

    /// <summary>Where the corners lie in the pattern of their surface.</summary>
    public Vector2 PatternA, PatternB, PatternC;

    /// <summary>The directions in space in which the pattern runs; zero where it has none.</summary>
    public Vector3 Along, Across;

    public int Surface;

    /// <summary>Triangles of one part have no line between them.</summary>
    public int Part;

    public float Tint, Seed;
}
