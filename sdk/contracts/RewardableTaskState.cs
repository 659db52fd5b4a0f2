namespace Vantor.SDK;

/// <summary>Saved by number.</summary>
public enum RewardableTaskState
{
    Locked = 0,
    Active = 1,
    Completed = 2,
}
