namespace Vantor.Game;

/// <summary>What both kinds of sites, their windows and their views have in common.</summary>
public static class ExConstructionSite
{
    public static double GetDeposited(this IConstructionSite site, int itemId) => site.DepositedItems.Find(entry => entry.id == itemId)?.Count ?? 0;

    /// <summary>What the player still has to hand in.</summary>
    public static List<Item> GetMissingItems(this IConstructionSite site) =>
        site.Price.ConvertAll(entry => new Item(entry.id, entry.Count - site.GetDeposited(entry.id))).FindAll(static entry => entry.Count > 0);

    /// <summary>How an unfinished site looks.</summary>
    public static ConstructionState GetWorkState(this IConstructionSite site) => site.Process.IsReadyForComplete() ? ConstructionState.Completed
        : site.UnderConstruction ? ConstructionState.Construction : ConstructionState.Broken;

    /// <summary>The deposits, the timer and the repaired flag. Values that have their defaults are left out.</summary>
    internal static JsonObject WriteProgress(this IConstructionSite site)
    {
        var data = new JsonObject();
        if (site.DepositedItems.Count > 0)
            data["dep"] = _ISerializeableHelpers.Serialize(site.DepositedItems);
        if (site.EndTime > 0)
            data["et"] = site.EndTime;
        if (site.Repaired)
            data["rep"] = true;
        return data;
    }

    internal static (List<Item> Deposits, Moment EndTime, bool Repaired) ReadProgress(JsonObject data)
    {
        var deposits = new List<Item>();
        foreach (var element in data.Get<JsonArray>("dep") ?? [])
            if (element is JsonObject saved)
                deposits.Add(new Item(saved));
        return (deposits, data.Get<Moment>("et"), data.Get("rep", false));
    }
}
