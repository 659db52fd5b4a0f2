namespace Vantor.SDK;

/// <summary>How much the player may want to tap a thing.</summary>
public enum TapRank
{
    /// <summary>It only stands there or walks by, and gives way to what waits behind it.</summary>
    Idle,
    Usual,

    /// <summary>It is ripe or full, or has a gift or a wish.</summary>
    Waits,
}
