namespace Vantor.SDK.FlowNodes;

/// <summary>Gives the first and all of the player's entities of one type.</summary>
public class EntityGet : FlowNode
{
    [Id(typeof(EntityDatabase))]
    [Description("the entity type")] public int id = -1;

    public override string name => "Get: " + SDK.EntityGet.TypeName(id);

    public EntityBase GetFirst() => GetAll().Get(0);

    public List<EntityBase> GetAll() => PlayerEntities.Current != null ? [.. PlayerEntities.Current.GetEntities(EntityDatabase.Get(id))] : [];

    protected override void RegisterPorts()
    {
        ValueOutput("First", GetFirst);
        ValueOutput("All", GetAll);
    }
}
