/*
 * Counts the listed ids for which the current store has no entity, once at the start and again
 * when a listed entity is destroyed outside a clearing.
 */
namespace Vantor.SDK;

/// <summary>True when enough of the listed default entities are gone.</summary>
public class ConditionDefaultEntitiesRemoved : Condition
{
    [Stored, EntityDefault] ushort[] defaultEntities = [];
    [Stored, Description("how many of them must be gone")] int minAmount = 1;

    public ushort[] DefaultEntities => defaultEntities;
    public int MinAmount => minAmount;

    public void Validate()
    {
        var store = PlayerEntities.Current;
        // Without a store all listed ids count as gone. An empty list gives 0, which is below the
        // default minAmount of 1.
        IsTrue = Array.FindAll(defaultEntities, id => store == null || store.GetEntityByID(id) == null).Length >= minAmount;
    }

    protected override void OnInit()
    {
        EntityBase.OnEntityDestroy += OnDestroyed;
        Validate();
    }

    protected override void OnDeInit() => EntityBase.OnEntityDestroy -= OnDestroyed;

    void OnDestroyed(EntityBase entity, bool isClearing)
    {
        if (!isClearing && defaultEntities.Contains(entity.ID))
            Validate();
    }
}
