namespace Vantor.SDK;

/// <summary>Puts the view of an entity into a variable. The view is created when it is missing.</summary>
public class EntityGetView : GraphAction
{
    public GraphValue<EntityBase> Entity = new();
    public GraphValue<EntityView> View = new();

    public override string info => $"Get {Entity}'s View";

    protected override void OnExecute()
    {
        var entity = Entity.Value;
        View.Value = entity != null ? entity.ViewObjectCreate() : null;
        End(entity != null);
    }
}
