namespace Vantor.Game;

/// <summary>The process of a site that designers put into a scene.</summary>
public class SceneConstructionProcess(ConstructionSite sceneSite, string paymentTag) : ConstructionProcess<ConstructionSite>(sceneSite)
{
    protected override string GetPaymentTag() => paymentTag;
}
