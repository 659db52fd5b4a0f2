namespace Vantor.SDK;

/// <summary>Whether the carried map object may stand where it is now, for the button that places it.</summary>
public class CarriedPlace : SceneComponent, IViewModel
{
    public BDBool IsFree { get; } = new();

    protected override void WhenEnabled()
    {
        Map.OnDragCellProgress += Refresh;
        IsFree.Value = Map.DraggedObject is { } carried && Map.CheckFreeSpace(carried, carried.transform.Position);
    }

    protected override void WhenDisabled() => Map.OnDragCellProgress -= Refresh;

    void Refresh(IMapObject carried, IList<Node> nodes, bool isAllowed) => IsFree.Value = isAllowed;
}
