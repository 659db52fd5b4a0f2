namespace Vantor.SDK;

/// <summary>The layers through which shapes of the world take taps.</summary>
public static class LayersManager
{
    /// <summary>Whatever can be tapped and is on no cell of the map.</summary>
    public static int clickableLayer { get; set; } = Layers.Of("Clickable");

    public static int areaLayer { get; set; } = Layers.Of("Area");

    /// <summary>Takes a tap before everything else.</summary>
    public static int clickerLayer { get; set; } = Layers.Of("Clicker");

    public static int clickable => 1 << clickableLayer;
    public static int area => 1 << areaLayer;
    public static int clicker => 1 << clickerLayer;

    public static bool IsInLayerMask(SceneObject obj, int mask) => obj != null && (mask & (1 << obj.Layer)) > 0;
}
