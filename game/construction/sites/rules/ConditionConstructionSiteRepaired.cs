namespace Vantor.Game;

/// <summary>True once a site has been finished: one of the scene, or that of the player's entity of a type.</summary>
public class ConditionConstructionSiteRepaired : ConditionPlayer
{
    public enum TargetTypes
    {
        Direct = 0,
        Entity = 1,
    }

    [Stored, Description("an object with a construction site")]
    SceneObject direct;

    [Stored, Description("the type, when there is no such object")]
    EntityData.Reference entity;

    IConstructionSite current;

    public TargetTypes TargetType => direct != null ? TargetTypes.Direct : TargetTypes.Entity;

    protected override void OnLoaded(Player player)
    {
        OnUnloaded(player);
        current = direct != null ? direct.Get<IConstructionSite>() : null;
        if (current != null)
            current.Process.OnComplete += Check;
        else if (direct == null && entity.Entry.GetCustomComponent<IConstructionSite>() != null)
            EntityConstructionProcess.OnComplete += OnEntityBuilt;
        else
            EngineLog.Error($"Unable to find {nameof(IConstructionSite)} on {TargetType}");
        Check();
    }

    protected override void OnUnloaded(Player player)
    {
        EntityConstructionProcess.OnComplete -= OnEntityBuilt;
        if (current != null)
            current.Process.OnComplete -= Check;
        current = null;
    }

    void OnEntityBuilt(EntityBase built) => Check();

    void Check() => IsTrue |= (current ?? PlayerEntities.Current.GetEntity(entity.Entry).GetCustomComponent<IConstructionSite>()) is { Repaired: true };
}
