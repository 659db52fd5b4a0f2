namespace Vantor.SDK;

/// <summary>True when an entity is an instance of a class.</summary>
public class TryCastEntity : GraphCondition
{
    public GraphValue<EntityBase> Entity = new();
    public GraphValue<Type> TypeToCast = new();

    protected override bool Check() => TypeToCast.Value is { } type && type.IsInstanceOfType(Entity.Value);
}
