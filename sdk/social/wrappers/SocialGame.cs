namespace Vantor.SDK;

/// <summary>A game that a person plays on a social network.</summary>
public readonly record struct SocialGame(string name, SocialID socialID, string gameId)
{
    public JsonObject Serialize() => new() { ["name"] = name, ["gameId"] = gameId, ["social"] = new JsonObject { ["id"] = socialID.id }.ToJson() };
}
