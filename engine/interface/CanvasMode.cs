namespace Vantor.Engine;

/// <summary>Where a canvas is placed: directly on the window, on a plane in front of a camera, or in the world.</summary>
public enum CanvasMode { Screen, Camera, World }
