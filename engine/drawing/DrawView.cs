using System.Runtime.CompilerServices;

namespace Vantor.Engine;

/// <summary>The view that is being drawn: that of a camera, or the window in pixels.</summary>
public sealed class DrawView
{
    // The planes on the four sides of the view, one in each component.
    Vector4 sideX, sideY, sideZ, sideW, sizeX, sizeY, sizeZ;

    /// <summary>Null when drawing in window pixels.</summary>
    public Camera? Camera { get; private set; }

    public int LayerMask { get; private set; }

    /// <summary>The outermost units that it may show, and the state of the tree and the layers for which they were chosen.</summary>
    internal List<DrawUnit> Units { get; } = [];
    internal (int Gathering, int LayerMask) UnitsFor { get; set; }

    /// <summary>Lets go of the units that it may show. They are chosen again for the next drawing.</summary>
    internal void Forget()
    {
        Units.Clear();
        UnitsFor = default;
    }

    /// <summary>The matrix from world space to -1..1 on each axis (row vectors).</summary>
    public Matrix4x4 ToClip { get; private set; }

    /// <summary>The direction in which depth increases for sorting.</summary>
    public Vector3 SortAxis { get; private set; }

    /// <summary>The directions in the world that are right and up in the picture.</summary>
    public Vector3 Right { get; private set; }

    /// <inheritdoc cref="Right"/>
    public Vector3 Up { get; private set; }

    /// <summary>The picture's size in pixels.</summary>
    public Int2 PixelSize { get; private set; }

    /// <summary>The length of one unit of the world in the picture, if it lies across the view.</summary>
    public float PixelsPerUnit => (ToPixels(Right) - ToPixels(Vector3.Zero)).Length();

    /// <summary>Where a world point is in the picture, in pixels from the bottom left.</summary>
    public Vector2 ToPixels(Vector3 point)
    {
        var clip = Vector4.Transform(new Vector4(point, 1), ToClip);
        return new Vector2((clip.X / clip.W + 1) * PixelSize.X, (clip.Y / clip.W + 1) * PixelSize.Y) / 2;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal bool Sees(in Bounds box)
    {
        Vector3 center = box.Center, extents = box.Extents;
        var inside = sideX * center.X + sideY * center.Y + sideZ * center.Z + sideW + sizeX * extents.X + sizeY * extents.Y + sizeZ * extents.Z;
        return Vector4.Min(inside, Vector4.Zero) == Vector4.Zero;
    }

    /// <summary>Copies the camera's current view. Returns false if it has not changed.</summary>
    internal bool Read(Camera camera, int layerMask)
    {
        var toClip = camera.WorldToClip;
        var axis = camera.DepthAxis;
        var size = new Int2(camera.PixelWidth, camera.PixelHeight);
        if (toClip == ToClip && axis == SortAxis && size == PixelSize && layerMask == LayerMask)
            return false;
        (Camera, LayerMask, SortAxis, Right, Up, PixelSize) = (camera, layerMask, axis, camera.Transform.Right, camera.Transform.Up, size);
        Aim(toClip);
        return true;
    }

    /// <summary>Sets the view to window pixels. Returns false if it has not changed.</summary>
    internal bool ReadWindow(Int2 size)
    {
        if (size == PixelSize)
            return false;
        (LayerMask, SortAxis, Right, Up, PixelSize) = (-1, Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY, size);
        // The z coordinate is ignored.
        Aim(new Matrix4x4(2f / size.X, 0, 0, 0, 0, 2f / size.Y, 0, 0, 0, 0, 0, 0, -1, -1, 0, 1));
        return true;
    }

    void Aim(in Matrix4x4 m)
    {
        ToClip = m;
        // Left, right, bottom, top: w + x, w - x, w + y and w - y are not negative inside.
        sideX = new Vector4(m.M14) + new Vector4(m.M11, -m.M11, m.M12, -m.M12);
        sideY = new Vector4(m.M24) + new Vector4(m.M21, -m.M21, m.M22, -m.M22);
        sideZ = new Vector4(m.M34) + new Vector4(m.M31, -m.M31, m.M32, -m.M32);
        sideW = new Vector4(m.M44) + new Vector4(m.M41, -m.M41, m.M42, -m.M42);
        (sizeX, sizeY, sizeZ) = (Vector4.Abs(sideX), Vector4.Abs(sideY), Vector4.Abs(sideZ));
    }
}
