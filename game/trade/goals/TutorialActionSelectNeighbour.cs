namespace Vantor.Game;

/// <summary>Selects a neighbour who asks for something, as soon as there is one whom no house or tree hides.</summary>
public class TutorialActionSelectNeighbour : TutorialAction
{
    protected override void Begin() => EnableUpdate();

    protected override void StageUpdate()
    {
        if (PlayerEntities.Current.GetEntity<EntityCitizen>(IsSeen) is not { } neighbour)
            return;
        Targets.Clear();
        Targets.Add(neighbour);
        TargetsChanged();
        Complete();
    }

    static bool IsSeen(EntityCitizen neighbour) =>
        neighbour.ViewObject != null && neighbour.HasWish && Map.Instance[neighbour.Position] is { } cell && StandingRoom.IsOpen(cell);
}
