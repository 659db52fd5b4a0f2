namespace Vantor.SDK;

/// <summary>Says which network and which ad unit serve one source of advertisements.</summary>
public class AdPlacementData
{
    [Description("the AdNetwork class that serves the placement")] public TypeSerialized wrapperType;
    [Description("the key that starts the network")] public string companyID = "";
    [Description("the ad unit to use when the ad table names none")] public string placementID = "";
}
