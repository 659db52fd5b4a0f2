namespace Vantor.SDK;

/// <summary>Saved by name.</summary>
public enum RewardableContractState
{
    WaitActivation = 0,
    Active = 1,

    /// <summary>All tasks are collected, and the contract's own reward waits.</summary>
    Completed = 2,
}
