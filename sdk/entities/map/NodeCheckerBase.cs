namespace Vantor.SDK;

/// <summary>A rule of where a dragged entity may stand.</summary>
public abstract class NodeCheckerBase : DataAsset, INodeChecker
{
    [Stored, Description("the key of what the player is told where it forbids a place; left out, that there is no room")]
    StringLocale refusal;

    public string Refusal => string.IsNullOrEmpty(refusal?.Tag) ? null : refusal;

    public abstract bool IsAvailable(IMapObject mapObject, Node node);
}
