namespace Vantor.SDK;

/// <summary>On a <see cref="ComponentController"/>: the controller is updated every frame, and its data as the events say.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ComponentUpdate(UpdateEvent events) : Attribute
{
    public readonly UpdateEvent events = events;
}
