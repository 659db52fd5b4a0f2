namespace Vantor.Engine;

/// <summary>What lies beyond the edge of a texture.</summary>
public enum TextureWrap { Clamp, Repeat }
