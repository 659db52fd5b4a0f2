namespace Vantor.Game;

/// <summary>How much of an offer one purchase takes.</summary>
public enum BuyingMode
{
    AllAtOnce = 0,
    OneByOne = 1,
}
