namespace Vantor.Engine;

/// <summary>
/// How an image fills its rectangle: stretched whole, stretched between the sprite's borders if it has any, repeated, or in part.
/// </summary>
public enum ImageMode { Simple, Sliced, Tiled, Filled }
