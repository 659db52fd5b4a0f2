namespace Vantor.Game;

/// <summary>What covers a cell of the valley; the value is its letter in the plan.</summary>
public enum GroundKind
{
    Meadow = '.',

    /// <summary>Nobody has mown here for thirty years: trees grow, and nothing can be built.</summary>
    Wild = ',',
    Path = ':',
    Water = '~',
}
