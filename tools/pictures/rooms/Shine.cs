namespace Cloverfold.Pictures;

/// <summary>A soft patch of light: a halo around one point, or a polygon of sunshine.</summary>
/// <param name="Reach">The radius of a halo, or how far the edge of a polygon is blurred.</param>
sealed record Shine(Vector3[] Points, float Reach, Vector3 Color, float Strength);
