namespace Vantor.SDK;

/// <summary>The result of checking a purchase. The numbers are saved.</summary>
public enum PurchaseStatus
{
    Pending = 0,
    Valid = 1,
    NotValid = 2,
    inProgress = 3,
    Subscribed = 4,
}
