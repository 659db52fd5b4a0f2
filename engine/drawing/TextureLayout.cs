namespace Vantor.Engine;

/// <summary>How a readable texture keeps its pixels.</summary>
public enum TextureLayout { RGB24, RGBA32 }
