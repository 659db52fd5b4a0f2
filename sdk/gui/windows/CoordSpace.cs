namespace Vantor.SDK;

/// <summary>The coordinate space of a position.</summary>
public enum CoordSpace
{
    /// <summary>In the world, on the plane of the interface.</summary>
    UISpace = 0,
    /// <summary>On the map, seen by the game's camera.</summary>
    WorldSpace = 1,
    /// <summary>In pixels of the screen.</summary>
    ScreenSpace = 2,
    /// <summary>Within the main canvas.</summary>
    UISpaceLocal = 3,
}
