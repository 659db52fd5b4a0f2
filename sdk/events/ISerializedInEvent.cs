namespace Vantor.SDK;

/// <summary>A component on an event or below it whose state is saved inside the event.</summary>
public interface ISerializedInEvent : ISerializable<JsonObject>
{
    /// <summary>Its key in the event's saved object.</summary>
    string Key { get; }
}
