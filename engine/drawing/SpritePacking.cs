namespace Vantor.Engine;

/// <summary>What an atlas keeps of a sprite: a rectangle, or only the mesh around its visible pixels.</summary>
public enum SpritePacking { Rectangle, Tight }
