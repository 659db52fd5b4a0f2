namespace Vantor.SDK;

/// <summary>A rule of where things may stand.</summary>
public interface INodeChecker
{
    bool IsAvailable(IMapObject mapObject, Node node);
}
