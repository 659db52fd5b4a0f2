namespace Vantor.SDK;

/// <summary>Gives an entity type.</summary>
public class EntityDataGet : FlowNode
{
    [Id(typeof(EntityDatabase))]
    [Description("the entity type")] public int id = -1;

    protected override void RegisterPorts() => ValueOutput("Value", () => EntityDatabase.Get(id));
}
