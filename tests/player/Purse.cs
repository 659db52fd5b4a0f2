/*
 * Keeps coins for the whole profile and a found count for the scene, as small values that tests
 * can follow through saves and loads; Breaks makes Serialize throw.
 */
namespace Cloverfold.Tests;

/// <summary>A saved component for tests: some coins, and what lies in the present scene.</summary>
public class Purse : PlayerStored<Purse>
{
    public new const string NameShort = "purse", NameFull = "Purse";

    public int Coins, Found;
    public bool Breaks;

    public override SerializationSystem GetSerializationSystem => SerializationSystem.MultiScene;

    public override JsonObject Serialize() => Breaks ? throw new InvalidOperationException("torn") : new() { ["coins"] = Coins };
    /// <summary>
    /// A count of zero gives no section at all.
    /// </summary>
    public override JsonObject SerializeScene() => Found == 0 ? null : new() { ["found"] = Found };
    public override void Deserialize(JsonObject _data) => Coins = _data.Get("coins", 0);
    public override void DeserializeScene(JsonObject _data) => Found = _data.Get("found", 0);
    /// <summary>
    /// Clears both, so values seen after a reload come from the profile.
    /// </summary>
    public override void Unload() => Coins = Found = 0;
}
