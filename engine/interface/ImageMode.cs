namespace Vantor.Engine;

/// <summary>How an image fills its rectangle: stretched, stretched between the sprite's borders, repeated, or in part.</summary>
public enum ImageMode { Simple, Sliced, Tiled, Filled }
