namespace Vantor.SDK;

/// <summary>Changes the state of an entity. It fails when the entity refuses the state.</summary>
public class EntityStateChange : GraphAction
{
    public GraphValue<EntityBase> Entity = new();
    public GraphValue<EntityState> State = new();

    protected override void OnExecute()
    {
        var entity = Entity.Value;
        if (entity != null)
            entity.StateChange(State.Value);
        End(entity != null && entity.CurrentEntityState == State.Value);
    }
}
