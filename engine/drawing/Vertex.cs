using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>A corner of a triangle, as painters make it and the device takes it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Color32 color, Vector2 uv)
{
    public Vector3 Position = position;

    /// <summary>Straight alpha in a <see cref="VertexBuffer"/>; multiplied with its alpha on the way to the device.</summary>
    public Color32 Color = color;

    public Vector2 UV = uv;
}
