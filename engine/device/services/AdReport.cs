namespace Vantor.Engine;

/// <summary>The ad network's report on an advertisement. The revenue is in US dollars, or -1 if unknown.</summary>
public sealed record AdReport(AdFormat Format, string Unit, string Placement, string Network, double Revenue) : IAdEvent;
