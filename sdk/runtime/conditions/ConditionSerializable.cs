namespace Vantor.SDK;

/// <summary>The base of conditions that save their progress.</summary>
public abstract class ConditionSerializable : Condition, ISerializable<JsonObject>
{
    public virtual JsonObject Serialize() => [];
    public virtual void Deserialize(JsonObject _data) { }

    /// <summary>Starts over.</summary>
    public virtual void ResetCondition() { }
}
