namespace Vantor.Game;

/// <summary>Whether a boost raises or lifts the limit of a storage.</summary>
public enum StorageLimitMode : byte
{
    Normal = 0,
    Bigger = 1,
    Unlimited = 2,
}
