namespace Vantor.Engine;

/// <summary>What a clip of a timeline lets designers do with it.</summary>
[Flags]
public enum ClipCapabilities
{
    None = 0,
    Looping = 1,
    Extrapolation = 2,
    ClipIn = 4,
    SpeedMultiplier = 8,
    Blending = 16,
}
