namespace Vantor.Game;

/// <summary>Records that the player has unlocked a look of an item.</summary>
public readonly record struct VariantUnlock(string item, string variant)
{
    public VariantUnlock(JsonObject data) : this(data.Get<string>("item"), data.Get<string>("var")) { }

    public JsonObject Serialize() => new() { ["item"] = item, ["var"] = variant };
}
