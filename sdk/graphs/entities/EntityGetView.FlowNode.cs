namespace Vantor.SDK.FlowNodes;

/// <summary>Gives the view of an entity, which is created when it is missing.</summary>
public class EntityGetView : FlowNode
{
    protected override void RegisterPorts()
    {
        var entity = ValueInput<EntityBase>("Entity");
        ValueOutput("Value", () => entity.value != null ? entity.value.ViewObjectCreate() : null);
    }
}
