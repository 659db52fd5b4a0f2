namespace Vantor.Engine;

/// <summary>How a sprite fills another size than its own: stretched, stretched between its borders, or repeated.</summary>
public enum SpriteDrawMode { Simple, Sliced, Tiled }
