namespace Vantor.SDK;

/// <summary>The flags by which a level of a pass chooses its look.</summary>
[Flags]
public enum LevelState
{
    None = 0,
    FirstLevel = 1,
    MaxLevel = 2,
    LevelReached = 4,
    HasFreeReward = 8,
    HasPaidReward = 16,
    HasItemReward = 32,
    HasEntityReward = 64,
    AllRewarded = 128,
    SeasonPassPurchased = 256,
    HasFreeEntityReward = 512,
    HasPaidEntityReward = 1024,
    FreeRewarded = 2048,
    PaidRewarded = 4096,
}
