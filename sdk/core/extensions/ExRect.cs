namespace Vantor.SDK;

/// <summary>Rectangles made from others. "Down" is towards greater y, as in lists that are read from the top.</summary>
public static class ExRect
{
    public enum ScaleMode
    {
        Original,
        FitInParent,
        FitInParentPixelPerfect,
    }

    public static void Encapsulate(this ref Rect _rect, Rect _add) => _rect = Rect.FromCorners(
        Math.Min(_rect.XMin, _add.XMin), Math.Min(_rect.YMin, _add.YMin), Math.Max(_rect.XMax, _add.XMax), Math.Max(_rect.YMax, _add.YMax));

    /// <summary>Grows the rectangle to include another one. A null rectangle becomes the other one.</summary>
    public static void Encapsulate(this ref Rect? _rect, Rect _add)
    {
        var rect = _rect ?? _add;
        rect.Encapsulate(_add);
        _rect = rect;
    }

    public static bool GetOverlapArea(this Rect _rectA, Rect _rectB, out Rect _overlapArea)
    {
        var isOverlap = _rectA.Overlaps(_rectB);
        _overlapArea = !isOverlap ? default : Rect.FromCorners(Math.Max(_rectA.XMin, _rectB.XMin), Math.Max(_rectA.YMin, _rectB.YMin),
            Math.Min(_rectA.XMax, _rectB.XMax), Math.Min(_rectA.YMax, _rectB.YMax));
        return isOverlap;
    }

    /// <summary>The footprint on the ground.</summary>
    public static Rect ToRectXZ(this Bounds _bounds) => Rect.FromCorners(_bounds.Min.X, _bounds.Min.Z, _bounds.Max.X, _bounds.Max.Z);
    public static Rect ToRectXY(this Bounds _bounds) => Rect.FromCorners(_bounds.Min.X, _bounds.Min.Y, _bounds.Max.X, _bounds.Max.Y);

    /// <summary>
    /// Centres a box in a rectangle: at its own size, as large as fits, or at that size rounded to a whole multiple or fraction
    /// of its pixels.
    /// </summary>
    public static Rect FitInRect(this Rect _parent, Vector2 _boxSize, ScaleMode _scaleMode = ScaleMode.FitInParent)
    {
        if (!Enum.IsDefined(_scaleMode))
            throw new ArgumentException($"Неизвестный тип ScaleMode: {_scaleMode}");
        var size = _boxSize;
        if (_scaleMode != ScaleMode.Original)
        {
            var aspect = _boxSize.X / _boxSize.Y;
            size = _parent.Width <= aspect * _parent.Height ? new(_parent.Width, _parent.Width / aspect) : new(aspect * _parent.Height, _parent.Height);
        }
        if (_scaleMode == ScaleMode.FitInParentPixelPerfect && size.Y > 0)
        {
            var scale = size.Y / _boxSize.Y;
            size = _boxSize * (scale >= 1 ? MathF.Floor(scale) : 1 / MathF.Ceiling(1 / scale));
        }
        return new(_parent.Center - size / 2, size);
    }

    public static Rect Slice(this Rect _rect, float _offset, float _width) => new(_rect.X + _offset, _rect.Y, _width, _rect.Height);
    public static Rect Slice(this Rect _rect, float _width) => _rect with { Width = _width };
    public static Rect Slice(this Rect _rect, float _offset, float _width, float _height) => new(_rect.X + _offset, _rect.Y, _width, _height);
    public static Rect Right(this Rect _rect, float _width) => new(_rect.XMax, _rect.Y, _width, _rect.Height);
    public static Rect Right(this Rect _rect) => Right(_rect, _rect.Width);
    public static Rect Down(this Rect _rect, float _height) => new(_rect.X, _rect.YMax, _rect.Width, _height);
    public static Rect Down(this Rect _rect) => Down(_rect, _rect.Height);
    public static Rect Height(this Rect _rect, float _height) => _rect with { Height = _height };
    public static Rect Padding(this Rect _rect, float _padding) =>
        new(_rect.X + _padding, _rect.Y + _padding, _rect.Width - 2 * _padding, _rect.Height - 2 * _padding);
}
