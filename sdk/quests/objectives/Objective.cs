namespace Vantor.SDK;

/// <summary>One variant of an objective, for players from some level on.</summary>
public class Objective : ISerializable<JsonObject>
{
    [Description("the lowest level of the player for which this variant is chosen")]
    public int Level = 1;

    /// <summary>The variant was chosen. A derived one rolls its targets here.</summary>
    public virtual void OnGenerate() { }

    public virtual JsonObject Serialize() => new() { ["l"] = Level };

    public virtual void Deserialize(JsonObject _data) => Level = _data.Get("l", 0);
}
