namespace Vantor.SDK;

/// <summary>A rule of where things may stand.</summary>
public interface INodeChecker
{
    /// <summary>What the player is told where the rule forbids a place, or null.</summary>
    string Refusal => null;

    bool IsAvailable(IMapObject mapObject, Node node);
}
