namespace Vantor.SDK;

/// <summary>The reasons why an entity type cannot be bought.</summary>
[Flags]
public enum CanBuyResult : byte
{
    Success = 0,
    FailNotBuyable = 1,
    FailInsufficientLevel = 2,
    FailLimitReached = 4,
    FailNeedParent = 8,
    FailPoplulationLimit = 16,
    FailCustom = 32,
}
