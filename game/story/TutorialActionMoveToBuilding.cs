namespace Vantor.Game;

/// <summary>Makes the targets walk to the front of a building, wherever the player has put it.</summary>
public class TutorialActionMoveToBuilding : TutorialActionMove
{
    const int SearchRange = 4, AnyGround = -1;

    [Description("the type; without such a building on the map the targets stay where they are")]
    public EntityData Building;

    protected override bool StartWalk(Unit unit) => PlayerEntities.Current.GetEntity(Building) is { } building && NavGrid.Current is { } grid
        && grid.Sample(building.Position - Vector3.UnitX * (building.Size.X + 1) / 2, SearchRange, AnyGround, out Target) && base.StartWalk(unit);
}
