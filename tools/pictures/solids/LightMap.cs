namespace Cloverfold.Pictures;

/// <summary>A shadow map: the depth of the model as seen from one light direction.</summary>
sealed class LightMap
{
    [ThreadStatic] static Vector3[]? corners;

    readonly DepthMap map;
    readonly Vector3 center, right, up;
    readonly float scale;

    public LightMap(Triangle[] triangles, Vector3 direction, in Volume volume, int size)
    {
        (Direction, center, scale) = (direction, volume.Center, size / (2 * volume.Radius));
        right = Vector3.Normalize(Vector3.Cross(MathF.Abs(direction.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY, direction));
        up = Vector3.Cross(direction, right);
        map = new DepthMap(size, size, hasTriangles: false);
        if (corners == null || corners.Length < triangles.Length * 3)
            corners = new Vector3[triangles.Length * 3];
        for (int i = 0; i < triangles.Length; i++)
            (corners[3 * i], corners[3 * i + 1], corners[3 * i + 2]) = (Project(triangles[i].A), Project(triangles[i].B), Project(triangles[i].C));
        map.Draw(corners.AsSpan(0, triangles.Length * 3));
    }

    /// <summary>Towards the light.</summary>
    public Vector3 Direction { get; }

    /// <summary>1 if a point is lit. The bias keeps a surface from shading itself.</summary>
    public float Lights(Vector3 point, float bias) => Behind(point) <= bias ? 1 : 0;

    /// <summary>How far a point lies behind the first thing that the light meets. It is negative if the light reaches the point.</summary>
    public float Behind(Vector3 point)
    {
        var place = Project(point);
        int x = (int)place.X, y = (int)place.Y;
        return (uint)x >= (uint)map.Width || (uint)y >= (uint)map.Height ? DepthMap.Nothing : map.Depth[y * map.Width + x] - place.Z;
    }

    Vector3 Project(Vector3 point)
    {
        point -= center;
        return new Vector3(Vector3.Dot(point, right) * scale + map.Width / 2f, Vector3.Dot(point, up) * scale + map.Height / 2f, Vector3.Dot(point, Direction));
    }
}
