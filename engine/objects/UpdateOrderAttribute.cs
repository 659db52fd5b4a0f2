namespace Vantor.Engine;

/// <summary>Orders the callbacks of a component class: lower numbers are created, enabled and stepped first.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
