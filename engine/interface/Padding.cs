namespace Vantor.Engine;

/// <summary>Free space kept along the four sides of a rectangle.</summary>
public record struct Padding(float Left, float Bottom, float Right, float Top)
{
    /// <summary>Left and right together, or bottom and top.</summary>
    public readonly float Along(int axis) => axis == 0 ? Left + Right : Bottom + Top;
}
