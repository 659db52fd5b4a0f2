namespace Vantor.SDK;

/// <summary>Accepts cells on which an entity of some categories stands.</summary>
public class NodeCheckerCategory : NodeCheckerBase
{
    [Description("for each category, 1 shifted left by the low five bits of its hash")]
    public List<int> AllowedCategories = [];

    [Description("the object may also stand on empty cells")] public bool AllowNoObject;

    public override bool IsAvailable(IMapObject mapObject, Node node) =>
        node.GetObject() is MapObject other ? AllowedCategories.Contains(1 << other.data.Entity.EntityData.Category) : AllowNoObject;
}
