namespace Vantor.Engine;

/// <summary>What a timeline does at its end.</summary>
public enum TimelineWrap
{
    /// <summary>Stops.</summary>
    None,
    Loop,
    /// <summary>Holds its last moment until it is stopped.</summary>
    Hold,
}
