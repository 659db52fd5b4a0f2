namespace Cloverfold.Pictures;

/// <summary>Looks into the valley in perspective, roughly along +z, with x to the right. It never leans to a side.</summary>
sealed class VistaCamera
{
    /// <summary>Nothing nearer than this is drawn.</summary>
    public const float Nearest = 0.2f;

    readonly Vector3 right, up, ahead;
    readonly float scale;

    /// <param name="size">The picture's size in pixels.</param>
    public VistaCamera(PartText vista, Int2 size)
    {
        (Size, Eye) = (size, vista.Vector("eye"));
        ahead = Vector3.Normalize(vista.Vector("look") - Eye);
        right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ahead));
        up = Vector3.Cross(ahead, right);
        scale = size.Y / 2f / MathF.Tan(vista.Number("angle", 40) * MathF.PI / 360);
    }

    public Int2 Size { get; }
    public Vector3 Eye { get; }

    /// <summary>The pixel of a point, from the upper left, and as z its nearness, which is 1 divided by the distance.</summary>
    public Vector3 Project(Vector3 point)
    {
        point -= Eye;
        float near = 1 / Vector3.Dot(point, ahead);
        return new Vector3(Size.X / 2f + Vector3.Dot(point, right) * scale * near, Size.Y / 2f - Vector3.Dot(point, up) * scale * near, near);
    }

    public bool IsBefore(Vector3 point) => Vector3.Dot(point - Eye, ahead) > Nearest;

    /// <summary>The direction in which a pixel looks.</summary>
    public Vector3 RayAt(Vector2 pixel) => Vector3.Normalize(ahead + right * ((pixel.X - Size.X / 2f) / scale) + up * ((Size.Y / 2f - pixel.Y) / scale));

    /// <summary>The row of pixels of the horizon.</summary>
    public float Horizon => Size.Y / 2f + ahead.Y / up.Y * scale;

    /// <summary>The pixel of what lies infinitely far in a direction, or null if that is behind the eye.</summary>
    public Vector2? PixelOf(Vector3 direction) =>
        Vector3.Dot(direction, ahead) is > 0.05f and var depth
            ? new Vector2(Size.X / 2f + Vector3.Dot(direction, right) / depth * scale, Size.Y / 2f - Vector3.Dot(direction, up) / depth * scale) : null;
}
