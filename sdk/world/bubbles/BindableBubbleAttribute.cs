namespace Vantor.SDK;

/// <summary>Documents which types of data a bubble class can be bound to.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public class BindableBubbleAttribute(params Type[] types) : Attribute
{
    public Type[] Types { get; } = types;
    public bool AllowNoBindings { get; set; }
}
