namespace Vantor.SDK;

/// <summary>The audiences that a row of the ad table is meant for. The number after Payer is the least sum of recent purchases.</summary>
[Flags]
public enum AdTarget : short
{
    All = 0,
    Free = 1,
    Payer = 2,
    VIP = 4,
    Payer1 = 8,
    Payer2 = 16,
    Payer5 = 32,
    Payer10 = 64,
    Payer20 = 128,
    Payer50 = 256,
    Payer100 = 512,
}
