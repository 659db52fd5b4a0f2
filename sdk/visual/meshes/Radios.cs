namespace Vantor.SDK;

/// <summary>Bends a picture along a wave.</summary>
public class Radios : MeshEffect
{
    /// <summary>How high.</summary>
    [field: Stored, Description("the height of the wave")]
    public float radios { get; set { field = value; MarkOwner(); } } = 15;

    /// <summary>Where in the wave the right edge is.</summary>
    [field: Stored, Description("the phase of the wave at the right edge, in radians")]
    public float addX { get; set { field = value; MarkOwner(); } } = -0.4f;

    public override void ModifyMesh(VertexBuffer mesh)
    {
        var right = float.MinValue;
        foreach (ref var vertex in mesh.Vertices)
            right = Math.Max(right, vertex.Position.X);
        // With the pivot on the right edge there is no length to scale the wave by.
        if (right == 0)
            return;
        foreach (ref var vertex in mesh.Vertices)
            vertex.Position.Y += radios * MathF.Sin(addX + 2 * (right - vertex.Position.X) / right);
    }
}
