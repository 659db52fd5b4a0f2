namespace Vantor.SDK;

/// <summary>Base of triggers that their owner saves.</summary>
public abstract class ActionTriggerSerializable : ActionTrigger, ISerializable<JsonObject>
{
    public abstract JsonObject Serialize();
    public abstract void Deserialize(JsonObject _data);
}
