/*
 * Sorts the corners by place when constructed, so that At can find the faces around a corner
 * without a search through the whole shape.
 */
namespace Cloverfold.Pictures;

/// <summary>
/// Computes smooth normals for unconnected triangles. Touching corners share a normal where their faces meet at less than the crease angle.
/// </summary>
sealed class SmoothNormals
{
    readonly Vector3[] faces;
    readonly Vector3[] corners;
    readonly Dictionary<(int, int, int), List<int>> touching = [];
    readonly float crease;

    public SmoothNormals(Vector3[] corners, float degrees)
    {
        (this.corners, crease) = (corners, MathF.Cos(degrees * MathF.PI / 180));
        faces = new Vector3[corners.Length / 3];
        // The cross product keeps its length, twice the area of the face, so large faces count for
        // more in the sum.
        for (int i = 0; i < faces.Length; i++)
            faces[i] = Vector3.Cross(corners[3 * i + 1] - corners[3 * i], corners[3 * i + 2] - corners[3 * i]);
        for (int i = 0; i < corners.Length; i++)
        {
            if (!touching.TryGetValue(KeyOf(corners[i]), out var list))
                touching[KeyOf(corners[i])] = list = [];
            list.Add(i / 3);
        }
    }

    public Vector3 At(int corner)
    {
        var own = Vector3.Normalize(faces[corner / 3]);
        var sum = Vector3.Zero;
        // A smaller angle has a larger cosine. At 50 degrees the limit is 0.64, so the sides of a
        // box, with 0 between them, stay apart.
        foreach (int face in touching[KeyOf(corners[corner])])
            if (faces[face].LengthSquared() > 1e-18f && Vector3.Dot(Vector3.Normalize(faces[face]), own) >= crease)
                sum += faces[face];
        return Vector3.Normalize(sum);
    }

    static (int, int, int) KeyOf(Vector3 p) => ((int)MathF.Round(p.X * 3000), (int)MathF.Round(p.Y * 3000), (int)MathF.Round(p.Z * 3000));
}
