namespace Vantor.SDK;

/// <summary>Chooses the look of a contract's panel.</summary>
public enum RewardableContractType
{
    Default = 0,
    Offer = 1,
    MoneyBox = 2,
    Subscription = 3,
}
