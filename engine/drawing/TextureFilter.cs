namespace Vantor.Engine;

/// <summary>How a texture is shown at another size.</summary>
public enum TextureFilter { Smooth, Point }
