namespace Vantor.Game;

/// <summary>How a need comes back when a new round of care begins.</summary>
public enum ResetMode : byte
{
    FullReset = 0,
    RandomReset = 1,
}
