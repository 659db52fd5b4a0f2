namespace Vantor.Engine;

/// <summary>A 2D collider with any outline that does not cross itself, or a thick line.</summary>
public sealed class Polygon2D : Shape2D
{
    public Vector2[] Points = [];

    [Description("how far the shape reaches beyond its points, which rounds its corners")]
    public float Rounding;

    [Description("false makes it a line through the points, twice as wide as the rounding")]
    public bool Filled = true;

    protected override int CornerCount => Points.Length;
    protected override Vector2 Corner(int index) => Points[index];
    protected override float Margin => Rounding;
    protected override bool IsClosed => Filled && Points.Length > 2;
}
