namespace Vantor.SDK;

/// <summary>Base of conditions that remember how far they have come.</summary>
public abstract class ConditionSerializable : Condition, ISerializable<JsonObject>
{
    public virtual JsonObject Serialize() => [];
    public virtual void Deserialize(JsonObject _data) { }

    /// <summary>Starts over.</summary>
    public virtual void ResetCondition() { }
}
