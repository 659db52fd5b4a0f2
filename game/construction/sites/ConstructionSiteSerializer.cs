namespace Vantor.Game;

/// <summary>Reads the sites of entities that were saved in the older form.</summary>
public static class ConstructionSiteSerializer
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void RunInit() => CustomComponentsController.OnDeserializeComponent += AddComponent;

    static void AddComponent(EntityBase owner, string type, string json)
    {
        if (type != typeof(CCConstructionSite).FullName || owner.GetCustomComponent<CCConstructionSite>() is not { } existing)
            return;
        var site = new CCConstructionSite();
        site.DeserializeData(json);
        site.RemoveRedundantDeserialization(existing);
        owner.RemoveComponent(existing);
        owner.AddComponent(site);
    }
}
