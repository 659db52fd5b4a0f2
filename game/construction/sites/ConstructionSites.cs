namespace Vantor.Game;

/// <summary>The sites through which the construction window lets the player step.</summary>
public static class ConstructionSites
{
    static readonly List<IConstructionSite> sites = [];

    public static void Add(IConstructionSite site) => sites.AddOnce(site);

    public static void Remove(IConstructionSite site) => sites.Remove(site);

    /// <summary>Those on which the player can work now, by the level that they need and then by age.</summary>
    public static List<IConstructionSite> GetSortedList()
    {
        var sorted = new List<IConstructionSite>();
        foreach (var site in sites.FindAll(IsAvailable))
            sorted.Insert(sorted.FindLastIndex(other => other.NeededPlayerLevel <= site.NeededPlayerLevel) + 1, site);
        return sorted;
    }

    static bool IsAvailable(IConstructionSite site) => EngineObject.IsAlive(site) && site.NeededPlayerLevel <= Player.Current.level
        && site.CanBuildMore && site.ViewSceneObject != null && site.AdditionalConditionsComplete && !site.UnderConstruction;
}
