namespace Vantor.SDK;

/// <summary>Creates an entity at a place, or moves an existing one there.</summary>
public class EntityCreate : GraphAction
{
    [Id(typeof(EntityDatabase))]
    public GraphValue<int> EntityID = -1;

    public GraphValue<Vector3> Position = new();

    [Description("receives the entity")]
    public GraphValue<EntityBase> Entity = new();

    [Description("takes the player's first entity of the type, if there is one")]
    public bool ReuseExisting;

    protected override void OnExecute()
    {
        var type = EntityDatabase.Get(EntityID.Value);
        if (type == null)
        {
            End(false);
            return;
        }
        var entity = ReuseExisting ? PlayerEntities.Current.GetEntity(type) : null;
        var isReused = entity != null;
        if (!isReused)
            entity = EntityBase.Create(type, Position.Value);
        // The view comes first, because an entity without one ignores a new world position.
        entity.ViewObjectCreate();
        if (isReused)
            entity.ViewObjectWorldPosition = Position.Value;
        // A moved entity must cover its new cells, not the old ones.
        if (entity.GetViewComponent<MapObject>() is var mapObject && mapObject != null)
            mapObject.ApplyToMap();
        Entity.Value = entity;
        End(true);
    }
}
