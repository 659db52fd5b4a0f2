/*
 * Supplies Shape2D with four corners and a closed outline.
 */
namespace Vantor.Engine;

/// <summary>A rectangular 2D collider.</summary>
public sealed class Rect2D : Shape2D
{
    public Vector2 Center;
    public Vector2 Size = Vector2.One;

    protected override int CornerCount => 4;
    /// <summary>
    /// With a positive size, indices 0 to 3 run counter-clockwise from the lower left, so
    /// consecutive corners share an edge.
    /// </summary>
    protected override Vector2 Corner(int index) => Center + Size * new Vector2(index is 1 or 2 ? 0.5f : -0.5f, index < 2 ? -0.5f : 0.5f);
    protected override float Margin => 0;
    protected override bool IsClosed => true;
}
