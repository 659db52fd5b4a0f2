namespace Vantor.Game;

/// <summary>What covers a place of the valley.</summary>
public enum GroundKind
{
    /// <summary>The grass of the land that the player can own.</summary>
    Meadow,

    /// <summary>The grass around that land. Nothing can be built there.</summary>
    Wild,
    Path,
    Water,
}
