/*
 * Carries the figures of one paid advertisement from an adapter to the hub through AdBase.Paid, in
 * US dollars when Of builds it.
 */
namespace Vantor.SDK;

/// <summary>The revenue report of one advertisement.</summary>
public class AdInfo
{
    public string Platform = "", Source = "";
    public double Revenue;
    public string Currency = "", Format = "", UnitName = "", Type = "", Placement = "", Provider = "";

    /// <summary>
    /// Type, Placement and Provider stay empty here.
    /// </summary>
    internal static AdInfo Of(string provider, AdReport report, double revenue) => new()
    {
        Platform = provider,
        Source = report.Network,
        Revenue = revenue,
        Currency = "USD",
        UnitName = report.Unit,
        Format = report.Format.ToString(),
    };
}
