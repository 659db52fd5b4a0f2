namespace Vantor.Engine;

/// <summary>Where particles begin, in the plane in which they fly.</summary>
public enum ParticleShape
{
    Point,
    /// <summary>Anywhere in a circle of radius 1, stretched by the shape's scale.</summary>
    Circle,
    /// <summary>On the edge of that circle.</summary>
    Ring,
    /// <summary>Anywhere in a rectangle of the shape's scale.</summary>
    Box,
}
