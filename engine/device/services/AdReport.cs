namespace Vantor.Engine;

/// <summary>What the ad network tells about an advertisement. Revenue in US dollars, -1 when not known.</summary>
public sealed record AdReport(AdFormat Format, string Unit, string Placement, string Network, double Revenue) : IAdEvent;
