namespace Vantor.Game;

/// <summary>What changes at a delivery building during one season.</summary>
public class DeliverySeasonData
{
    [Stored] string seasonName = "";
    [Stored] bool overrideDeliveryTargets;
    [Stored] DeliveryTarget[] deliveryTargets = [];
    [Stored] bool overrideTimeout;
    [Stored] Expression[] timeout = [];
    [Stored] bool overrideDeliveryTime;
    [Stored] Expression[] deliveryTime = [];

    public string SeasonName => seasonName;
    public bool OverrideDeliveryTargets => overrideDeliveryTargets;
    public DeliveryTarget[] DeliveryTargets => deliveryTargets;
    public bool OverrideTimeout => overrideTimeout;
    public Expression[] Timeout => timeout;
    public bool OverrideDeliveryTime => overrideDeliveryTime;
    public Expression[] DeliveryTime => deliveryTime;
}
