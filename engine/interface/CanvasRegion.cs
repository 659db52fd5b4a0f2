namespace Vantor.Engine;

/// <summary>A part of a canvas that is clipped by a mask or faded, linked to the regions that enclose it.</summary>
sealed class CanvasRegion(CanvasRegion? outer, RectTransform place)
{
    readonly RectTransform? cutter = place.Mask == null ? null : place;
    readonly CanvasFade? fade = place.Fade;

    /// <summary>Returns the region of a mask or a fade. It returns the same object until something about the region changes.</summary>
    public static CanvasRegion At(RectTransform place, CanvasRegion? around) =>
        place.Region is { } known && known.IsStill(around) ? known : place.Region = new(around, place);

    /// <summary>The opacity here, including all enclosing fades.</summary>
    public float Alpha => (outer is null ? 1 : outer.Alpha) * (fade is { Enabled: true } ? fade.Alpha : 1);

    /// <summary>The region that clips: this one or the nearest enclosing one. Regions that only fade share it.</summary>
    public CanvasRegion? Cut => cutter != null ? this : outer?.Cut;

    public bool Contains(Vector2 screen, Camera? camera) =>
        (outer is null || outer.Contains(screen, camera)) &&
        (cutter == null || RectTransform.ScreenToLocal(cutter, screen, camera, out Vector2 local) && Visible.Contains(local));

    /// <summary>Returns the intersection of all masks in the canvas's local space.</summary>
    public Box BoundsIn(in Matrix4x4 toCanvas)
    {
        Box bounds = outer is null ? Box.Everything : outer.BoundsIn(toCanvas);
        return cutter == null ? bounds : bounds.And(Box.Around(Visible, cutter.LocalToWorld * toCanvas));
    }

    /// <summary>Adds the sides of all masks that are rotated in a view, as planes that face inwards.</summary>
    public void AddTurnedSides(DrawView view, List<Plane> sides)
    {
        if (cutter != null)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            Corners(corners);
            Vector2 a = view.ToPixels(corners[0]), b = view.ToPixels(corners[1]), c = view.ToPixels(corners[2]);
            Vector2 skew = Vector2.Min(Vector2.Abs(b - a), Vector2.Abs(c - b));
            if (skew.X > 0.5f || skew.Y > 0.5f)
            {
                var middle = (corners[0] + corners[2]) / 2;
                var front = Vector3.Cross(corners[1] - corners[0], corners[3] - corners[0]);
                for (int i = 0; i < 4; i++)
                {
                    var inwards = Vector3.Cross(front, corners[(i + 1) % 4] - corners[i]);
                    sides.Add(new(Vector3.Dot(inwards, middle - corners[i]) < 0 ? -inwards : inwards, corners[i]));
                }
            }
        }
        if (outer is not null)
            outer.AddTurnedSides(view, sides);
    }

    /// <summary>Returns the intersection of all masks in the pixels of a view. Rotated masks count as their bounding boxes.</summary>
    public RectInt PixelsIn(DrawView view)
    {
        RectInt pixels = outer is null ? new(0, 0, view.PixelSize.X, view.PixelSize.Y) : outer.PixelsIn(view);
        if (cutter == null)
            return pixels;
        Span<Vector3> corners = stackalloc Vector3[4];
        Corners(corners);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (Vector3 corner in corners)
        {
            Vector2 pixel = view.ToPixels(corner);
            (min, max) = (Vector2.Min(min, pixel), Vector2.Max(max, pixel));
        }
        int left = Math.Max(pixels.X, Maths.ToInt(min.X)), bottom = Math.Max(pixels.Y, Maths.ToInt(min.Y));
        return new(left, bottom, Math.Max(0, Math.Min(pixels.X + pixels.Width, Maths.ToInt(max.X)) - left),
            Math.Max(0, Math.Min(pixels.Y + pixels.Height, Maths.ToInt(max.Y)) - bottom));
    }

    Rect Visible => cutter!.Mask is { } mask ? mask.Rect : cutter.Rect;

    /// <summary>The corners of the visible area in the world: bottom left, top left, top right, bottom right.</summary>
    void Corners(Span<Vector3> corners)
    {
        (Vector2 min, Vector2 max) = (Visible.Min, Visible.Max);
        corners[0] = cutter!.ToWorld(new(min, 0));
        corners[1] = cutter.ToWorld(new(min.X, max.Y, 0));
        corners[2] = cutter.ToWorld(new(max, 0));
        corners[3] = cutter.ToWorld(new(max.X, min.Y, 0));
    }

    bool IsStill(CanvasRegion? around) => outer == around && cutter == null == (place.Mask == null) && ReferenceEquals(fade, place.Fade);
}
