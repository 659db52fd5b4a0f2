using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>A vertex in the format that painters write and the device reads.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Color32 color, Vector2 uv)
{
    public Vector3 Position = position;

    /// <summary>The colour has straight alpha in a <see cref="VertexBuffer"/> and is premultiplied before it reaches the device.</summary>
    public Color32 Color = color;

    public Vector2 UV = uv;
}
