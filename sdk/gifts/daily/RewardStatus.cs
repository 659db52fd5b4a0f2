namespace Vantor.SDK;

public enum RewardStatus : byte
{
    NotCollected = 0,
    Collected = 1,
    WeeklyReward = 2,
}
