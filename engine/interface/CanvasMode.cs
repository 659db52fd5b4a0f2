namespace Vantor.Engine;

/// <summary>Where a canvas lies: flat on the window, on a plane before a camera, or wherever it stands in the world.</summary>
public enum CanvasMode { Screen, Camera, World }
