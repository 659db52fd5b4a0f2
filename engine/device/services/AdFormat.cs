namespace Vantor.Engine;

/// <summary>The forms in which advertisements are shown.</summary>
public enum AdFormat
{
    /// <summary>A video that the player chooses to watch for a reward.</summary>
    Rewarded,

    /// <summary>A full-window advertisement between two windows.</summary>
    Interstitial,

    /// <summary>A strip at the bottom of the window.</summary>
    Banner,
}
