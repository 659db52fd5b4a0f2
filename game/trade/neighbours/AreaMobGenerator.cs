/*
 * Creates a worker on a free cell when an area's timer begins and destroys it when the timer ends.
 * The dictionary links an area to its worker, so a repeated begin adds no second one. Loading the
 * entities runs the begin handler again for the areas in progress.
 */
namespace Vantor.Game;

/// <summary>Shows a worker on each area that is being opened.</summary>
public class AreaMobGenerator : SceneComponent
{
    [Stored, Description("the worker's type")] EntityData cleanerData;

    readonly Dictionary<Area, EntityBase> cleaners = [];

    protected override void WhenCreated()
    {
        Area.OnTimerBegin += OnTimerBegin;
        Area.OnTimerEnd += OnTimerEnd;
        PlayerEntities.OnLoaded += OnEntitiesLoaded;
    }

    protected override void WhenDestroyed()
    {
        Area.OnTimerBegin -= OnTimerBegin;
        Area.OnTimerEnd -= OnTimerEnd;
        PlayerEntities.OnLoaded -= OnEntitiesLoaded;
    }

    // A timer that is restored begins before the entities stand on their cells.
    void OnEntitiesLoaded(PlayerEntities store)
    {
        foreach (var area in AreaManager.Instance.AreasInProgress)
            OnTimerBegin(area);
    }

    void OnTimerBegin(Area area)
    {
        if (!Player.Active.Loaded || !area.IsTimerRunning || cleaners.GetValueOrDefault(area) != null)
            return;
        // Without a walkable, empty cell no entry is stored, so a later call can try again.
        if (area.Nodes.FindAll(static node => node.Walkable && node.GetObject() == null) is not { Count: > 0 } open)
            return;
        // If 2 of 5 free cells pass IsOpen, it draws from those 2; if none does, from all 5.
        var place = (open.FindAll(StandingRoom.IsOpen) is { Count: > 0 } seen ? seen : open).GetRandom().WorldPosition;
        cleaners[area] = EntityBase.Create(cleanerData, place);
        Effects.Play(place, "Puff");
    }

    void OnTimerEnd(Area area)
    {
        if (!cleaners.Remove(area, out var cleaner) || cleaner == null)
            return;
        Effects.Play(cleaner.Position, "Puff");
        cleaner.Destroy();
    }
}
