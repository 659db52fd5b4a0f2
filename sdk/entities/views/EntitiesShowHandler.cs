namespace Vantor.SDK;

/// <summary>Spreads the creation of views over several frames.</summary>
public abstract class EntitiesShowHandler
{
    /// <summary>Shows the entities of a list that may grow meanwhile.</summary>
    public abstract IEnumerator ShowRoutine(List<EntityBase> list);

    /// <summary>Returns true when a view was created. A failure is logged.</summary>
    public bool ShowEntity(EntityBase entity)
    {
        if (entity == null || entity.IsDestroyed || entity.ViewObject != null)
            return false;
        try
        {
            return entity.ViewObjectCreate(entity.EntityData) != null;
        }
        catch (Exception e)
        {
            EngineLog.Error($"{entity.name}: {e}", entity);
            return false;
        }
    }

    /// <summary>Returns an entity of the list and empties its place: what is left in the list still waits for its view.</summary>
    protected static EntityBase Take(List<EntityBase> list, int index)
    {
        var entity = list[index];
        list[index] = null;
        return entity;
    }
}
