/*
 * Describes a circle to Shape2D as a single corner whose margin is the radius, leaving distances
 * and fixtures to the base class.
 */
namespace Vantor.Engine;

/// <summary>A round 2D collider.</summary>
public sealed class Circle2D : Shape2D
{
    public Vector2 Center;
    public float Radius = 0.5f;

    protected override int CornerCount => 1;
    protected override Vector2 Corner(int index) => Center;
    protected override float Margin => Radius;
    protected override bool IsClosed => false;
}
