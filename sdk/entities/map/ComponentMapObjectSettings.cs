namespace Vantor.SDK;

/// <summary>How the entities of a category behave on the map.</summary>
public class ComponentMapObjectSettings : ComponentSettings<ComponentMapObject>
{
    [Description("moves by itself: it covers no cells, and the camera follows it after a tap")]
    public bool IsDynamic;

    [Description("keeps the cells around it free of its like")]
    public bool UseSafety;

    public bool Draggable = true;
    public bool RaiseWhenDrag = true;

    [Description("covers cells without taking the taps on them")]
    public bool UnclickableByNode;

    [Description("a tap moves the camera to it")]
    public bool FocusOnTap = true;

    [Description("its types have an entrance position")]
    public bool SpecifyEntrance;

    [Description("the player may put it away")]
    public bool Storeable;

    public bool Sellable;

    [Stored, Description("a bit for each of the controller's NodeCheckers that applies; negative for all")]
    int nodeCheckerMask = -1;

    List<INodeChecker> nodeCheckers;

    public int NodeCheckerMask
    {
        get => nodeCheckerMask;
        set
        {
            if (nodeCheckerMask == value)
                return;
            nodeCheckerMask = value;
            ResetCheckers();
        }
    }

    public void ResetCheckers() => nodeCheckers = null;

    public List<INodeChecker> GetNodeCheckers()
    {
        if (nodeCheckers != null)
            return nodeCheckers;
        nodeCheckers = [];
        for (var i = 0; i < Owner.NodeCheckers.Count; i++)
            if (nodeCheckerMask < 0 || (nodeCheckerMask & (1 << i)) > 0)
                nodeCheckers.Add(Owner.NodeCheckers[i]);
        return nodeCheckers;
    }
}
